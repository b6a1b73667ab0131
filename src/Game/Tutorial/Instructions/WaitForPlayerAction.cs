using Korvu.FTUE.Events;
using static Korvu.Game.Tutorial.Instructions.WaitForPlayerActionTypes;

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

public sealed class WaitForPlayerAction : MatchInstruction
{
    public WaitForPlayerActionTypes playerActionToWaitFor;

    protected override void Begin()
    {
        switch (playerActionToWaitFor)
        {
            case PlayerToEndTurn: CompleteOn<PlayerTurnEndedEvent>(); break;
            case PlayerToPlayFighterCard: CompleteOn<PlayerPlayedFighterEvent>(); break;
            case PlayerToPlaySpellCard: CompleteOn<PlayerPlayedSpellEvent>(); break;
            case PlayerToPlayWeaponCard: CompleteOn<PlayerPlayedWeaponEvent>(); break;
            case PlayerToUseFighterToAttackCard: CompleteOn<PlayerFighterAttackedCard>(); break;
            case PlayerToUseFighterToAttackEnemy: CompleteOn<PlayerFighterAttackedEnemy>(); break;
            case PlayerToUseWeaponToAttackCard: CompleteOn<PlayerWeaponAttackedCard>(); break;
            case PlayerToUseWeaponToAttackEnemy: CompleteOn<PlayerWeaponAttackedEnemy>(); break;
            case PlayerToUseKorvuPower: CompleteOn<PlayerUsedKorvuPower>(); break;
            case PlayerToPreviewHandCard: CompleteOn<PlayerPreviewedHandCard>(); break;
            case PlayerToPreviewBoardCreature: CompleteOn<PlayerPreviewedBoardCreature>(); break;
            case PlayerToPreviewKorvuPower: CompleteOn<PlayerPreviewedKorvuPower>(); break;
            case PlayerToCompletePostBattleResults: CompleteOn<PlayerCompletedPostBattleResults>(); break;
        }
    }
}
