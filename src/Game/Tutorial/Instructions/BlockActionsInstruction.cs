/*
 * Switches the locks that keep the player from certain actions during the tutorial match. Begin
 * applies the blocks, then the releases, then the blocks on single hand cards, and completes
 * within the same call. The locks live in Screen and TargetingArrow, so they outlast this step
 * until something changes them.
 */
namespace Korvu.Game.Tutorial.Instructions;

public enum BlockablePlayerActions
{
    EndTurnButton = 0,
    KorvuPower = 1,
    EnemyTargetable = 2,
    CardTargetable = 3,
    PlayHandCard = 4,
    AttackWithBoardCreature = 5,
    AttackWithKorvuPower = 6,
    AttackWithWeapon = 7,
    DrawCards = 8,
}

/// <summary>Forbids actions of the player, or allows them again.</summary>
public sealed class BlockActionsInstruction : MatchInstruction
{
    public List<BlockablePlayerActions> actionsToBlock = [], actionsToUnBlock = [];
    public int[] blockHandCardIds = [];

    protected override void Begin()
    {
        foreach (var action in actionsToBlock)
            BlockActions(action, block: true);
        // Runs second, so an action in both lists ends up allowed.
        foreach (var action in actionsToUnBlock)
            BlockActions(action, block: false);
        // Must follow the loops, because allowing PlayHandCard also lifts the blocks on single
        // cards.
        if (blockHandCardIds.Length > 0)
        {
            Screen.BlockHandCardIDs(blockHandCardIds);
            Screen.UpdateHighlightStates();
        }
        CompleteInstruction();
    }

    static void BlockActions(BlockablePlayerActions action, bool block)
    {
        Log.Info($"BlockInstruction - {action} blocked: {block}");
        // Cases that break go on to refresh the highlights of what can be played or used. Those
        // that return leave the highlights as they are.
        switch (action)
        {
            case BlockablePlayerActions.EndTurnButton: Screen.ftueLockEndTurnButton?.Invoke(block); return;
            case BlockablePlayerActions.EnemyTargetable: TargetingArrow.blockTargetingEnemy = block; return;
            case BlockablePlayerActions.CardTargetable: TargetingArrow.blockTargetingCards = block; return;
            case BlockablePlayerActions.DrawCards: Screen.ftueBlockDrawingCards = block; return;
            case BlockablePlayerActions.PlayHandCard:
                Screen.ftueBlockPlayingHandCards = block;
                if (!block)
                    Screen.UnblockAllHandCardIDs();
                break;
            case BlockablePlayerActions.AttackWithBoardCreature:
                Screen.ftueBlockAttackingWithBoardCreatures = block;
                break;
            case BlockablePlayerActions.AttackWithKorvuPower: Screen.ftueBlockAttackingWithKorvuPower = block; break;
            case BlockablePlayerActions.AttackWithWeapon: Screen.ftueBlockAttackingWithWeapon = block; break;
            default: return;
        }
        Screen.UpdateHighlightStates();
    }
}
