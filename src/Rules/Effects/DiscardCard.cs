namespace Korvu;

public class DiscardCard : Effect
{
    public override void ResolvePlayerTarget(
        GameState state, List<PlayerInfo> targetPlayer, RuntimeAbility abilityData, RuntimeCard? card)
    {
        foreach (var player in targetPlayer)
            for (var remainingCount = abilityData.Get(AbilityKeywords.Amount, 1); remainingCount > 0; remainingCount--)
                if (player.hand.cards is { Count: > 0 } hand)
                    player.Discard(state, hand[state.effectSolver!.GetRandomNumber(hand.Count, nonRandom: false)]);
    }
}
