namespace Korvu;

/// <summary>Discards random cards from a hand.</summary>
public class DiscardCard : Effect
{
    public override void ResolvePlayerTarget(
        GameState state, List<PlayerInfo> targetPlayer, RuntimeAbility abilityData, RuntimeCard? card)
    {
        foreach (var player in targetPlayer)
            for (var remaining = abilityData.Get(AbilityKeywords.Amount, 1); remaining > 0; remaining--)
                if (player.hand.cards is { Count: > 0 } hand)
                    player.Discard(state, hand[state.effectSolver!.GetRandomNumber(hand.Count, false)]);
    }
}
