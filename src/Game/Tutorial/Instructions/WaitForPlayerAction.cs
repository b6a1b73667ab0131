using Korvu.FTUE.Events;

namespace Korvu.Game.Tutorial.Instructions;

public enum WaitForPlayerActionTypes
{
    PlayerToEndTurn = 0,
    PlayerToPlayFighterCard = 1,
    PlayerToPlaySpellCard = 2,
    PlayerToPlayWeaponCard = 3,
    PlayerToUseFighterToAttackCard = 4,
    PlayerToUseFighterToAttackEnemy = 5,
    PlayerToUseWeaponToAttackCard = 6,
    PlayerToUseWeaponToAttackEnemy = 7,
    PlayerToUseKorvuPower = 8,
    PlayerToPreviewHandCard = 9,
    PlayerToPreviewBoardCreature = 10,
    PlayerToPreviewKorvuPower = 11,
    PlayerToCompletePostBattleResults = 12,
}

/// <summary>Waits until the player has performed a kind of action, with any card.</summary>
public sealed class WaitForPlayerAction : MatchInstruction
{
    public WaitForPlayerActionTypes playerActionToWaitFor;

    protected override void Begin()
    {
        switch (playerActionToWaitFor)
        {
            case WaitForPlayerActionTypes.PlayerToEndTurn: CompleteOn<PlayerTurnEndedEvent>(); break;
            case WaitForPlayerActionTypes.PlayerToPlayFighterCard: CompleteOn<PlayerPlayedFighterEvent>(); break;
            case WaitForPlayerActionTypes.PlayerToPlaySpellCard: CompleteOn<PlayerPlayedSpellEvent>(); break;
            case WaitForPlayerActionTypes.PlayerToPlayWeaponCard: CompleteOn<PlayerPlayedWeaponEvent>(); break;
            case WaitForPlayerActionTypes.PlayerToUseFighterToAttackCard: CompleteOn<PlayerFighterAttackedCard>(); break;
            case WaitForPlayerActionTypes.PlayerToUseFighterToAttackEnemy: CompleteOn<PlayerFighterAttackedEnemy>(); break;
            case WaitForPlayerActionTypes.PlayerToUseWeaponToAttackCard: CompleteOn<PlayerWeaponAttackedCard>(); break;
            case WaitForPlayerActionTypes.PlayerToUseWeaponToAttackEnemy: CompleteOn<PlayerWeaponAttackedEnemy>(); break;
            case WaitForPlayerActionTypes.PlayerToUseKorvuPower: CompleteOn<PlayerUsedKorvuPower>(); break;
            case WaitForPlayerActionTypes.PlayerToPreviewHandCard: CompleteOn<PlayerPreviewedHandCard>(); break;
            case WaitForPlayerActionTypes.PlayerToPreviewBoardCreature: CompleteOn<PlayerPreviewedBoardCreature>(); break;
            case WaitForPlayerActionTypes.PlayerToPreviewKorvuPower: CompleteOn<PlayerPreviewedKorvuPower>(); break;
            case WaitForPlayerActionTypes.PlayerToCompletePostBattleResults: CompleteOn<PlayerCompletedPostBattleResults>(); break;
        }
    }
}
