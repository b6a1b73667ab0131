namespace Korvu;

/// <summary>Keeps cards from attacking for some turns.</summary>
public class Stun : Effect
{
    // The turns of both players count.
    const int DefaultDurationInTurns = 2;

    public override void ResolveCardTarget(
        GameState state, List<RuntimeCard> targetCard, RuntimeAbility abilityData, RuntimeCard? card) =>
        StunCards(state, targetCard, abilityData.Get(AbilityKeywords.Duration, DefaultDurationInTurns), card);

    internal static void StunCards(GameState state, List<RuntimeCard> cards, int duration, RuntimeCard? source)
    {
        // If the player's power stuns the cards, there is no source card.
        if (state.GetLocalPlayer() is { isActivePlayer: true } && source is null or { ownerPlayer.IsLocalPlayer: true })
            state.environment.UpdateQuestData(QuestTrackedStat.StunFighters, 1);
        foreach (var card in cards)
            card.AddKeyword((int)CardPassivesEnum.Stun, duration, manuelUpdate: false, delay: 0);
    }
}
