/*
 * Takes a snapshot of a player's counters, stats and zones, and brings a local `PlayerInfo` in
 * line with such a snapshot. Loading changes existing objects where it can: equal stats are
 * skipped, and cards already in a zone are kept. `LoadPlayerState` passes stats to `LoadStats` and
 * each zone to the generic `Load`, which receives a function that creates missing cards. The
 * player must already have each zone and stat that the snapshot names.
 */
namespace Varnkit;

public static class PlayerSnapshots
{
    /// <summary>
    /// With `ignoreVisability`, the cards of hidden static zones are included too. Dynamic zones
    /// list their cards in full in either case, and a zone of any other type is left out.
    /// </summary>
    public static NetPlayerInfo Take(PlayerInfo player, MatchTables tables, bool ignoreVisability)
    {
        var staticZones = new List<NetStaticZone>();
        var dynamicZones = new List<NetDynamicZone>();
        foreach (var (id, zone) in player.zones)
        {
            var zoneSettings = tables.GetZone(id);
            // The count is sent even if the cards are hidden: a hidden zone of 20 cards gives
            // `numCards` 20 and an empty array.
            if (zoneSettings.type == ZoneType.Static)
                staticZones.Add(new()
                {
                    zoneId = id,
                    numCards = zone.cards.Count,
                    cards = zoneSettings.ownerVisibility == ZoneOwnerVisibility.Visible || ignoreVisability
                        ? [.. zone.cards.Select(card =>
                            new NetStaticCard { cardId = card.cardId, instanceId = card.instanceId })]
                        : [],
                });
            else if (zoneSettings.type == ZoneType.Dynamic)
                dynamicZones.Add(new()
                {
                    zoneId = id, numCards = zone.cards.Count,
                    cards = [.. zone.cards.Select(NetworkingUtils.GetNetCard)],
                });
        }
        return new NetPlayerInfo
        {
            viewID = player.photonID,
            currentCardInstanceId = player.currentCardInstanceId,
            fatigueCount = player.fatigueCount,
            stats = [.. player.stats.Select(entry => NetworkingUtils.GetNetStat(entry.Value))],
            staticZones = [.. staticZones],
            dynamicZones = [.. dynamicZones],
        };
    }

    /// <summary>
    /// Leaves zones and stats that the snapshot does not name as they are. `viewID` is not checked,
    /// so the caller has to pair the snapshot with the right player.
    /// </summary>
    public static void LoadPlayerState(this PlayerInfo player, NetPlayerInfo netInfo)
    {
        player.currentCardInstanceId = netInfo.currentCardInstanceId;
        player.fatigueCount = netInfo.fatigueCount;
        player.LoadStats(netInfo.stats);
        foreach (var netZone in netInfo.staticZones)
            player.zones[netZone.zoneId].Load(netZone.numCards, netZone.cards, card => card.instanceId, card =>
            {
                var newCard = new RuntimeCard(player.environment)
                {
                    cardId = card.cardId, instanceId = card.instanceId, ownerPlayer = player,
                };
                // Static cards arrive without stats or keywords, so the abilities are set up from
                // the ids and the owner alone.
                newCard.SetupRuntimeAbilities();
                return newCard;
            });
        foreach (var netZone in netInfo.dynamicZones)
        {
            var zone = player.zones[netZone.zoneId];
            zone.Load(netZone.numCards, netZone.cards, card => card.instanceId, card =>
            {
                var newCard = NetworkingUtils.GetRuntimeCard(player, card);
                // Only cards created in these two zones get destroy conditions and triggers,
                // before they are added to the zone. Without an effect solver, this step does
                // nothing.
                if (zone.zoneType is GameZonesEnum.Board or GameZonesEnum.Weapon)
                {
                    player.effectSolver?.SetDestroyConditions(newCard);
                    player.effectSolver?.SetTriggers(newCard);
                }
                return newCard;
            });
        }
    }

    public static void LoadStats(this PlayerInfo player, NetStat[] stats)
    {
        foreach (var netStat in stats)
            player.stats[netStat.statId].Load(netStat);
    }

    /// <summary>
    /// Applies the sent values to the existing stat object, so that references to it stay valid,
    /// and then reports the change once all fields are set.
    /// </summary>
    static void Load(this Stat stat, NetStat netStat)
    {
        // Abilities react to every change, so an equal stat must stay untouched.
        if (stat.HasSameValues(netStat))
            return;
        // Has to be read before the fields below change, because the notification needs the
        // earlier value.
        var oldValue = stat.effectiveValue;
        stat.originalValue = netStat.originalValue;
        stat.baseValue = netStat.baseValue;
        (stat.minValue, stat.maxValue, stat.baseZero) = (netStat.minValue, netStat.maxValue, netStat.baseZero);
        stat.ReplaceModifiers(netStat);
        stat.NotifyValueChanged(oldValue, cause: null);
    }

    /// <summary>
    /// Modifiers are compared in order, so the same modifiers in a different sequence count as a
    /// change.
    /// </summary>
    static bool HasSameValues(this Stat stat, NetStat netStat) =>
        stat.baseValue == netStat.baseValue && stat.originalValue == netStat.originalValue
        && stat.minValue == netStat.minValue && stat.maxValue == netStat.maxValue && stat.baseZero == netStat.baseZero
        && stat.modifiers.Select(entry => (entry.Value.value, entry.Value.duration, entry.Value.delay))
            .SequenceEqual(netStat.modifiers.Select(modifier => (modifier.value, modifier.duration, modifier.delay)));

    /// <summary>
    /// Makes the zone hold the sent cards in the sent order. If it holds 5, 7 and 9 and the ids 9,
    /// 4 and 7 arrive, card 5 is removed, card 4 is created, and the sort gives 9, 4, 7. An empty
    /// array removes all cards, as happens for a hidden zone.
    /// </summary>
    static void Load<T>(this RuntimeZone zone, int numCards, T[] sentCards,
        Func<T, int> getInstanceId, Func<T, RuntimeCard> createCard)
    {
        // `ToDictionary` throws if two sent cards share an instance id, before the zone has been
        // changed.
        var indicesById = sentCards.Index().ToDictionary(entry => getInstanceId(entry.Item), entry => entry.Index);
        // `FindAll` returns a new list, so cards can be removed from the zone during the loop.
        foreach (var card in zone.cards.FindAll(card => !indicesById.ContainsKey(card.instanceId)))
            zone.RemoveCard(card);
        // Existing cards are not replaced, because their abilities remember their targets.
        foreach (var card in sentCards)
            if (zone.Find(getInstanceId(card)) == null)
                zone.AddCard(createCard(card));
        // Cards without an index are gone by now, so both lookups succeed.
        zone.cards.Sort((cardA, cardB) => indicesById[cardA.instanceId].CompareTo(indicesById[cardB.instanceId]));
        // Set last, so that the sent number stands. It can exceed the number of cards in the list
        // if the sender hid them.
        zone.numCards = numCards;
    }
}
