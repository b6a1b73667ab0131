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
        // Without a source card, the stun comes from the player's power. Stuns by the opponent's cards do not count for
        // the quest.
        if (state.GetLocalPlayer() is { isActivePlayer: true } && source is null or { ownerPlayer.IsOurs: true })
            state.environment.UpdateQuestData(QuestTrackedStat.StunFighters, 1);
        foreach (var card in cards)
            card.AddKeyword((int)CardPassivesEnum.Stun, duration, manuelUpdate: false, delay: 0);
    }
}
