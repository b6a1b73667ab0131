/*
 * Copies runtime cards, stats and keywords into plain records and builds new runtime objects from
 * such records. A card conversion calls the stat and keyword conversions for its parts.
 * `ActionEvents` uses the outgoing direction for a played card, and `PlayerSnapshots` uses both
 * directions for whole zones.
 */
namespace Varnkit;

/// <summary>Converts cards, stats and keywords to records for network messages, and back.</summary>
public static class NetworkingUtils
{
    /// <summary>
    /// Only the values of the modifier collection are copied, in the order in which it lists them;
    /// its keys are not sent.
    /// </summary>
    public static NetStat GetNetStat(Stat stat) => new()
    {
        statId = stat.statId,
        baseValue = stat.baseValue,
        originalValue = stat.originalValue,
        minValue = stat.minValue,
        maxValue = stat.maxValue,
        baseZero = stat.baseZero,
        modifiers = [.. stat.modifiers.Select(entry =>
            new NetModifier { value = entry.Value.value, duration = entry.Value.duration, delay = entry.Value.delay })],
    };

    /// <summary>
    /// The duration is `PERMANENT` for each keyword and is not read from the keyword itself.
    /// </summary>
    public static NetKeyword GetNetKeyword(RuntimePassive keyword) =>
        new() { keywordId = keyword.passiveId, duration = RuntimePassive.PERMANENT };

    /// <summary>
    /// The record is built from the card's state at the time of the call, so later changes to the
    /// card's numbers do not reach it.
    /// </summary>
    public static NetCard GetNetCard(RuntimeCard card) => new()
    {
        cardId = card.cardId,
        instanceId = card.instanceId,
        boardIndex = card.boardIndex,
        stats = [.. card.stats.Select(entry => GetNetStat(entry.Value))],
        keywords = [.. card.keywords.Select(GetNetKeyword)],
        markForDeath = card.markForDeath,
        setId = card.setId,
    };

    public static Stat GetRuntimeStat(NetStat netStat)
    {
        var stat = new Stat
        {
            statId = netStat.statId, originalValue = netStat.originalValue, minValue = netStat.minValue,
            maxValue = netStat.maxValue,
            baseValue = netStat.baseValue, baseZero = netStat.baseZero,
        };
        // The modifiers come last, once the base value and the limits are in place.
        stat.ReplaceModifiers(netStat);
        return stat;
    }

    public static RuntimePassive GetRuntimeKeyword(NetKeyword netKeyword) =>
        new(netKeyword.keywordId, netKeyword.duration, delay: 0);

    /// <summary>
    /// Creates a card that belongs to `owner` but does not put it into a zone; that is left to the
    /// caller. Stats and keywords are added before the abilities are set up, so they are already
    /// present at that point.
    /// </summary>
    public static RuntimeCard GetRuntimeCard(PlayerInfo owner, NetCard netCard)
    {
        var card = new RuntimeCard(owner.environment)
        {
            cardId = netCard.cardId,
            instanceId = netCard.instanceId,
            boardIndex = netCard.boardIndex,
            ownerPlayer = owner,
            setId = netCard.setId,
        };
        foreach (var stat in netCard.stats)
            card.AddStat(GetRuntimeStat(stat));
        foreach (var keyword in netCard.keywords)
            card.AddKeyword(keyword.keywordId, keyword.duration, manuelUpdate: true, delay: 0);
        card.SetupRuntimeAbilities();
        card.markForDeath = netCard.markForDeath;
        return card;
    }

    /// <summary>
    /// Clears first, so that the sent modifiers replace the existing ones instead of adding to
    /// them. A stat with one modifier of +2 that receives +2 and +1 ends up with two modifiers, not
    /// three.
    /// </summary>
    internal static void ReplaceModifiers(this Stat stat, NetStat netStat)
    {
        stat.ClearModifiers();
        foreach (var modifier in netStat.modifiers)
            stat.AddModifier(
                new StatModifier(modifier.value, modifier.duration, modifier.delay, fromAura: false),
                invokeUpdate: true);
    }
}
