namespace Korvu;

/// <summary>Keeps cards from attacking for some turn ends.</summary>
public class Stun : Effect
{
    const int DefaultDuration = 2;

    public override void ResolveCardTarget(GameState state, List<RuntimeCard> targetCard, RuntimeAbility abilityData, RuntimeCard? card) =>
        StunCards(state, targetCard, abilityData.Get(AbilityKeywords.Duration, DefaultDuration));

    internal static void StunCards(GameState state, List<RuntimeCard> cards, int duration)
    {
        if (state.GetLocalPlayer() is { isActivePlayer: true }) state.environment.UpdateQuestData(QuestTrackedStat.StunFighters, 1);
        foreach (var card in cards) card.AddKeyword((int)CardPassivesEnum.Stun, duration, manuelUpdate: false, delay: 0);
    }
}
