namespace Korvu;

/// <summary>Gives a player's weapon to the owner of the card with the ability.</summary>
public class StealWeapon : Effect
{
    public override void ResolvePlayerTarget(
        GameState state, List<PlayerInfo> targetPlayer, RuntimeAbility abilityData, RuntimeCard? card)
    {
        if (card == null) return;
        var thief = card.ownerPlayer!;
        foreach (var player in targetPlayer)
        {
            if (player.weapon is not { cardReference: not null } weapon) continue;

            // The new owner needs a new card, because the instance id of a card contains the id of its owner.
            var stolen = thief.CreateBlankCard(weapon.cardId);
            stolen.SetUp([.. weapon.stats.Values], weapon.keywords);
            thief.board.AddCard(stolen);
            state.effectSolver!.MoveCard(thief.photonID, stolen, GameZonesEnum.Board, GameZonesEnum.Weapon, null);
            state.effectSolver.SetDestroyConditions(stolen);
            state.effectSolver.SetTriggers(stolen);

            player.weapons.RemoveCard(weapon);
        }
    }
}
