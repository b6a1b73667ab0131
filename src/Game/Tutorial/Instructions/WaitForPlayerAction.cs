/*
 * Holds the tutorial until the player has done one chosen thing. When the instruction begins, it
 * translates the chosen enum value into an event type and passes that to the inherited
 * CompleteOnEvent, so the code that raises the event needs no knowledge of the tutorial.
 */
using Korvu.FTUE.Events;
using static Korvu.Game.Tutorial.Instructions.WaitForPlayerActionTypes;

namespace Korvu.Game.Tutorial.Instructions;

/// <summary>
/// The numbers are explicit, so reordering the members does not change their values.
/// </summary>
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
    /// <summary>
    /// Read once, in Begin, so it must be set before the instruction starts. Left unset, it is 0,
    /// which means PlayerToEndTurn.
    /// </summary>
    public WaitForPlayerActionTypes playerActionToWaitFor;

    protected override void Begin()
    {
        // There is no default case: a value without a case subscribes to nothing, so a new enum
        // member also needs a line here.
        switch (playerActionToWaitFor)
        {
            case PlayerToEndTurn: CompleteOnEvent<PlayerTurnEndedEvent>(); break;
            case PlayerToPlayFighterCard: CompleteOnEvent<PlayerPlayedFighterEvent>(); break;
            case PlayerToPlaySpellCard: CompleteOnEvent<PlayerPlayedSpellEvent>(); break;
            case PlayerToPlayWeaponCard: CompleteOnEvent<PlayerPlayedWeaponEvent>(); break;
            case PlayerToUseFighterToAttackCard: CompleteOnEvent<PlayerFighterAttackedCard>(); break;
            case PlayerToUseFighterToAttackEnemy: CompleteOnEvent<PlayerFighterAttackedEnemy>(); break;
            case PlayerToUseWeaponToAttackCard: CompleteOnEvent<PlayerWeaponAttackedCard>(); break;
            case PlayerToUseWeaponToAttackEnemy: CompleteOnEvent<PlayerWeaponAttackedEnemy>(); break;
            case PlayerToUseKorvuPower: CompleteOnEvent<PlayerUsedKorvuPower>(); break;
            case PlayerToPreviewHandCard: CompleteOnEvent<PlayerPreviewedHandCard>(); break;
            case PlayerToPreviewBoardCreature: CompleteOnEvent<PlayerPreviewedBoardCreature>(); break;
            case PlayerToPreviewKorvuPower: CompleteOnEvent<PlayerPreviewedKorvuPower>(); break;
            case PlayerToCompletePostBattleResults: CompleteOnEvent<PlayerCompletedPostBattleResults>(); break;
        }
    }
}
