#pragma once

#include <algorithm>
#include <cstdint>
#include <functional>
#include <type_traits>
#include <utility>
#include <vector>

enum class Order { Ascending, Descending };

// The records in the order of one field; those that are equal in it keep their order. The key is a pointer to
// the field or a function of the record. Keys are sorted and each record moves once, for records are big.
template <class Record, class Key>
std::vector<Record> sorted(std::vector<Record> records, Key key, Order order)
{
    using Number = std::decay_t<std::invoke_result_t<Key, const Record&>>;
    std::vector<std::pair<Number, size_t>> places;
    places.reserve(records.size());
    for (const Record& record : records) places.emplace_back(std::invoke(key, record), places.size());
    std::sort(places.begin(), places.end(), [order](const auto& left, const auto& right) {
        if (left.first == right.first) return left.second < right.second;
        return (left.first < right.first) == (order == Order::Ascending);
    });
    std::vector<Record> result;
    result.reserve(records.size());
    for (const auto& place : places) result.push_back(std::move(records[place.second]));
    return result;
}

// Lists are sorted by a numbered choice of the player: 1 and 2 are the first key of the list's own table,
// down and up, 3 and 4 the second, and so on. A number outside the table leaves the order as it is.
template <class Record>
using SortKey = int64_t (*)(const Record&);

template <auto Member, class Record>
int64_t sortKey(const Record& record)
{
    return record.*Member;
}

template <class Record, size_t Count>
std::vector<Record> sortedByType(std::vector<Record> records, const SortKey<Record> (&keys)[Count], int type)
{
    if (type < 1 || type > int(2 * Count)) return records;
    return sorted(std::move(records), keys[(type - 1) / 2], type % 2 ? Order::Descending : Order::Ascending);
}
