namespace Korvu;

/// <summary>Keeps cards from attacking for some turns.</summary>
public class Stun : Effect
{
    const int DefaultDuration = 2;

    public override void ResolveCardTarget(
        GameState state, List<RuntimeCard> targetCard, RuntimeAbility abilityData, RuntimeCard? card) =>
        StunCards(state, targetCard, abilityData.Get(AbilityKeywords.Duration, DefaultDuration), card);

    internal static void StunCards(GameState state, List<RuntimeCard> cards, int duration, RuntimeCard? source)
    {
        // Only stuns by the player at this device count for his quests. A stun by his power has no source card.
        if (state.GetLocalPlayer() is { isActivePlayer: true } && source is null or { ownerPlayer.IsLocalPlayer: true })
            state.environment.UpdateQuestData(QuestTrackedStat.StunFighters, 1);
        foreach (var card in cards)
            card.AddKeyword((int)CardPassivesEnum.Stun, duration, manuelUpdate: false, delay: 0);
    }
}
