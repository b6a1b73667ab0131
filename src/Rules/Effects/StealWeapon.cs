namespace Korvu;

public class StealWeapon : Effect
{
    public override void ResolvePlayerTarget(
        GameState state, List<PlayerInfo> targetPlayer, RuntimeAbility abilityData, RuntimeCard? card)
    {
        if (card == null) return;
        var thief = card.ownerPlayer!;
        foreach (var victim in targetPlayer)
        {
            if (victim.weapon is not { cardReference: not null } weapon) continue;

            // The new owner needs a new card, because the instance id of a card contains the id of its owner.
            var stolenWeapon = thief.CreateCardWithoutStats(weapon.cardId);
            stolenWeapon.SetUp([.. weapon.stats.Values], weapon.keywords);
            thief.board.AddCard(stolenWeapon);
            state.effectSolver!.MoveCard(
                thief.photonID, stolenWeapon, GameZonesEnum.Board, GameZonesEnum.Weapon, targetInfo: null);
            state.effectSolver.SetDestroyConditions(stolenWeapon);
            state.effectSolver.SetTriggers(stolenWeapon);

            victim.weapons.RemoveCard(weapon);
        }
    }
}
