/*
 * Makes each target player draw Amount cards, or 1 if the ability names no Amount, either at once
 * or later through a RuntimeEffect added to that player.
 */
namespace Korvu;

public class DrawCards : Effect
{
    public override void ResolvePlayerTarget(
        GameState state, List<PlayerInfo> targetPlayer, RuntimeAbility abilityData, RuntimeCard? card)
    {
        var cardCount = abilityData.Get(AbilityKeywords.Amount, fallback: 1);
        foreach (var player in targetPlayer)
        {
            // Only a missing Delay draws at once, so a Delay of 0 also goes through AddEffect.
            if (abilityData.Get(AbilityKeywords.Delay) is { } delayInTurns)
                player.AddEffect(new RuntimeEffect(id: 0, AbilityEffect.DrawCards, delayInTurns,
                    receiver => state.effectSolver!.DrawCards(receiver.photonID, cardCount, targetInfo: null)));
            else
                state.effectSolver!.DrawCards(player.photonID, cardCount, targetInfo: null);
        }
    }
}
