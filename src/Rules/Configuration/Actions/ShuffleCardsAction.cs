using System.Runtime.InteropServices;

namespace Varnkit;

/// <summary>Shuffles a zone. The referee alone does it, outside the numbers of the match.</summary>
public class ShuffleCardsAction : GameAction
{
    public int zoneId;

    public override void Resolve(GameState state, PlayerInfo player, RuntimeCard? card, RuntimeCard? intialCard, int abilityID) =>
        state.environment.refereeRandom.Shuffle(CollectionsMarshal.AsSpan(player.zones[zoneId].cards));
}
