namespace Korvu;

/// <summary>Keeps cards from attacking for some turn ends.</summary>
public class Stun : Effect
{
    const int DefaultDuration = 2;

    public override void ResolveCardTarget(GameState state, List<RuntimeCard> targetCard, RuntimeAbility abilityData, RuntimeCard? card) =>
        StunCards(state, targetCard, abilityData.Get(AbilityKeywords.Duration, DefaultDuration), card);

    internal static void StunCards(GameState state, List<RuntimeCard> cards, int duration, RuntimeCard? source)
    {
        // The opponent's fighters may stun those that attack them. Only a power has no card.
        if (state.GetLocalPlayer() is { isActivePlayer: true } && source is null or { ownerPlayer.IsOurs: true })
            state.environment.UpdateQuestData(QuestTrackedStat.StunFighters, 1);
        foreach (var card in cards) card.AddKeyword((int)CardPassivesEnum.Stun, duration, manuelUpdate: false, delay: 0);
    }
}
