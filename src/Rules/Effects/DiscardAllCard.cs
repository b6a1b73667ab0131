namespace Korvu;

/// <summary>Throws a whole hand away.</summary>
public class DiscardAllCard : Effect
{
    public override void ResolvePlayerTarget(GameState state, List<PlayerInfo> targetPlayer, RuntimeAbility abilityData, RuntimeCard? card)
    {
        foreach (var player in targetPlayer)
        {
            var hand = player.namedZones[GameZonesEnum.Hand];
            foreach (var held in hand.cards.ToArray()) player.Discard(state, held);
            player.DiscardHidden(state, hand.numCards);
        }
    }
}
