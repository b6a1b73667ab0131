/*
 * Turns a live player into a NetPlayerInfo and merges such a snapshot back into an existing
 * player. Take splits the zones by their table type and can leave out the cards of hidden zones
 * while still giving their count. LoadPlayerState goes the other way: it copies the counters, then
 * the stats, then makes each zone match the sent card list. Merging compares before it changes
 * anything, so equal stats raise no notification and known cards keep their objects.
 */
namespace Varnkit;

/// <summary>The state of a player, which the referee sends at the start of the match and of each turn.</summary>
public static class Snapshots
{
    /// <summary>
    /// With ignoreVisability set, the cards of static zones are included even where the table hides
    /// them from the owner.
    /// </summary>
    public static NetPlayerInfo Take(PlayerInfo player, MatchTables tables, bool ignoreVisability)
    {
        var staticZones = new List<NetStaticZone>();
        var dynamicZones = new List<NetDynamicZone>();
        foreach (var (id, zone) in player.zones)
        {
            // The table row, not the runtime zone, decides how a zone is sent. A zone whose type
            // is neither Static nor Dynamic is left out.
            var row = tables.GetZone(id);
            // A hidden zone of 5 cards is sent as numCards 5 with an empty card list, so the
            // receiver learns its size but not its contents. Dynamic zones below have no such
            // check and list their cards in full.
            if (row.type == ZoneType.Static)
                staticZones.Add(new()
                {
                    zoneId = id,
                    numCards = zone.cards.Count,
                    cards = row.ownerVisibility == ZoneOwnerVisibility.Visible || ignoreVisability
                        ? [.. zone.cards.Select(card =>
                            new NetStaticCard { cardId = card.cardId, instanceId = card.instanceId })]
                        : [],
                });
            else if (row.type == ZoneType.Dynamic)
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
    /// Applies the state of a player that the referee has sent. Cards that this copy already has stay as they are: they
    /// have changed in the same way here, and their abilities remember their targets.
    /// </summary>
    public static void LoadPlayerState(this PlayerInfo player, NetPlayerInfo netInfo)
    {
        player.currentCardInstanceId = netInfo.currentCardInstanceId;
        player.fatigueCount = netInfo.fatigueCount;
        player.LoadStats(netInfo.stats);
        foreach (var netZone in netInfo.staticZones)
            player.zones[netZone.zoneId].Load(netZone.numCards, netZone.cards, card => card.instanceId, card =>
            {
                var created = new RuntimeCard(player.environment)
                {
                    cardId = card.cardId, instanceId = card.instanceId, ownerPlayer = player,
                };
                // This callback runs only for instance ids that the zone lacks, so abilities are
                // set up once per created card.
                created.SetupRuntimeAbilities();
                return created;
            });
        foreach (var netZone in netInfo.dynamicZones)
        {
            // The zone must already exist in the player, because loading fills zones but does not
            // create them.
            var zone = player.zones[netZone.zoneId];
            zone.Load(netZone.numCards, netZone.cards, card => card.instanceId, card =>
            {
                var created = NetworkingUtils.GetRuntimeCard(player, card);
                // Only new cards on the board or in the weapon zone get destroy conditions and
                // triggers here. Without an ability solver this step is skipped.
                if (zone.zoneType is GameZonesEnum.Board or GameZonesEnum.Weapon)
                {
                    player.abilitySolver?.SetDestroyConditions(created);
                    player.abilitySolver?.SetTriggers(created);
                }
                return created;
            });
        }
    }

    /// <summary>
    /// Each sent stat must already exist in player.stats. Stats that are not in the array stay
    /// untouched.
    /// </summary>
    public static void LoadStats(this PlayerInfo player, NetStat[] stats)
    {
        foreach (var netStat in stats)
            player.stats[netStat.statId].Load(netStat);
    }

    static void Load(this Stat stat, NetStat netStat)
    {
        // Does not touch equal stats, because abilities react to changes.
        if (stat.HasSameValues(netStat))
            return;
        // The old effective value has to be read before the fields change, because the
        // notification at the end passes it on.
        var before = stat.effectiveValue;
        stat.originalValue = netStat.originalValue;
        stat.baseValue = netStat.baseValue;
        (stat.minValue, stat.maxValue, stat.baseZero) = (netStat.minValue, netStat.maxValue, netStat.baseZero);
        stat.ReplaceModifiers(netStat);
        stat.NotifyValueChanged(before, null);
    }

    /// <summary>
    /// Modifiers are compared as an ordered sequence of value, duration and delay, so the same
    /// modifiers in another order count as a change.
    /// </summary>
    static bool HasSameValues(this Stat stat, NetStat netStat) =>
        stat.baseValue == netStat.baseValue && stat.originalValue == netStat.originalValue
        && stat.minValue == netStat.minValue && stat.maxValue == netStat.maxValue && stat.baseZero == netStat.baseZero
        && stat.modifiers.Select(entry => (entry.Value.value, entry.Value.duration, entry.Value.delay))
            .SequenceEqual(netStat.modifiers.Select(modifier => (modifier.value, modifier.duration, modifier.delay)));

    /// <summary>
    /// Makes the zone hold exactly the sent cards in the sent order. If it has ids 7, 8, 9 and
    /// receives 9, 7, 10, then 8 is removed, 10 is created, and the result is 9, 7, 10. An empty
    /// list clears the zone, even when numCards is above 0.
    /// </summary>
    static void Load<T>(
        this RuntimeZone zone, int numCards, T[] sentCards, Func<T, int> getId, Func<T, RuntimeCard> create)
    {
        // Maps each instance id to its position in the sent list. A duplicate id makes
        // ToDictionary throw before the zone changes.
        var places = sentCards.Index().ToDictionary(card => getId(card.Item), card => card.Index);
        // FindAll returns a separate list, so removing cards inside the loop does not disturb the
        // iteration.
        foreach (var card in zone.cards.FindAll(card => !places.ContainsKey(card.instanceId)))
            zone.RemoveCard(card);
        foreach (var card in sentCards)
            if (zone.Find(getId(card)) == null)
                zone.AddCard(create(card));
        // Sorting must follow the removal, since a card whose id is missing from places would make
        // the lookup throw.
        zone.cards.Sort((left, right) => places[left.instanceId].CompareTo(places[right.instanceId]));
        // Set last, so that the sent count stands even where it differs from the number of listed
        // cards.
        zone.numCards = numCards;
    }
}
