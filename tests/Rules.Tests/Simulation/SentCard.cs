using Korvu.Gameplay;
using static Korvu.Records.Backend.PlayfabDataClasses;

namespace Korvu.Rules.Simulation;

/// <summary>A card as the referee of a simulated match sends it to a device.</summary>
public record SentCard(
    CardID cardId, int instanceId, int setId, bool markForDeath, Stat[] stats, StatModifier[][] modifiersByStat,
    RuntimePassive[] keywords)
{
    public static SentCard Of(RuntimeCard card) => new(
        card.cardId, card.instanceId, card.setId, card.markForDeath,
        [.. card.stats.Values.ToArray().Select(stat => new Stat(stat))],
        [.. card.stats.Values.ToArray().Select(stat => stat.modifiers.Values.ToArray().Select(Copy).ToArray())],
        [.. card.keywords.Select(keyword => new RuntimePassive(keyword.passiveId, keyword.duration, keyword.delay))]);

    public RuntimeCard ToRuntimeCard(MatchCopy match, PlayerInfo owner)
    {
        var card = new RuntimeCard(match)
        {
            cardId = cardId, instanceId = instanceId, setId = setId, markForDeath = markForDeath, ownerPlayer = owner,
        };
        for (var i = 0; i < stats.Length; i++)
        {
            var stat = new Stat(stats[i]);
            foreach (var modifier in modifiersByStat[i]) stat.AddModifier(Copy(modifier), invokeUpdate: false);
            card.AddStat(stat);
        }
        foreach (var keyword in keywords)
            card.AddKeyword(keyword.passiveId, keyword.duration, manuelUpdate: true, keyword.delay);
        card.SetupRuntimeAbilities();
        return card;
    }

    static StatModifier Copy(StatModifier modifier) =>
        new(modifier.value, modifier.duration, modifier.delay, modifier.fromAura);
}
