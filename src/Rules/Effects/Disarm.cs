namespace Korvu;

public class Disarm : Effect
{
    public override void ResolvePlayerTarget(
        GameState state, List<PlayerInfo> targetPlayer, RuntimeAbility abilityData, RuntimeCard? card)
    {
        foreach (var player in targetPlayer) player.weapons.RemoveCard(index: 0);
    }
}
