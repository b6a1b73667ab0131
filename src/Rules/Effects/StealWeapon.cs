namespace Korvu;

/// <summary>Takes a player's weapon for the owner of the ability's card.</summary>
public class StealWeapon : Effect
{
    public override void ResolvePlayerTarget(GameState state, List<PlayerInfo> targetPlayer, RuntimeAbility abilityData, RuntimeCard? card)
    {
        if (card == null) return;
        var thief = card.ownerPlayer!;
        foreach (var player in targetPlayer)
        {
            if (player.weapon is not { cardReference: not null } weapon) continue;

            // The weapon changes hands as a new card, whose id tells its owner.
            var stolen = thief.NewCard(weapon.cardId);
            stolen.SetUp([.. weapon.stats.Values], weapon.keywords);
            thief.board.AddCard(stolen);
            state.effectSolver!.MoveCard(thief.photonID, stolen, GameZonesEnum.Board, GameZonesEnum.Weapon, null);
            state.effectSolver.SetDestroyConditions(stolen);
            state.effectSolver.SetTriggers(stolen);

            player.weapons.RemoveCard(weapon);
        }
    }
}
