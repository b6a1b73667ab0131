namespace Korvu;

public class DrawCards : Effect
{
    public override void ResolvePlayerTarget(
        GameState state, List<PlayerInfo> targetPlayer, RuntimeAbility abilityData, RuntimeCard? card)
    {
        var amount = abilityData.Get(AbilityKeywords.Amount, 1);
        foreach (var player in targetPlayer)
        {
            if (abilityData.Get(AbilityKeywords.Delay) is { } delay)
                player.AddEffect(new RuntimeEffect(0, AbilityEffect.DrawCards, delay,
                    receiver => state.effectSolver!.DrawCards(receiver.photonID, amount, null)));
            else
                state.effectSolver!.DrawCards(player.photonID, amount, null);
        }
    }
}
