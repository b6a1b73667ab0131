namespace Korvu;

/// <summary>Discards a whole hand.</summary>
public class DiscardAllCard : Effect
{
    public override void ResolvePlayerTarget(
        GameState state, List<PlayerInfo> targetPlayer, RuntimeAbility abilityData, RuntimeCard? card)
    {
        foreach (var player in targetPlayer)
            foreach (var handCard in player.hand.cards.ToArray())
                player.Discard(state, handCard);
    }
}
