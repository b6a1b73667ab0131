/*
 * Scripts the moves of the tutorial match: drawing, playing, attacking, ending the opponent's
 * turn, starting the game and previewing a card. Steps based on IdleMatchInstruction poll once per
 * frame until the table is idle, then run Execute. Those with an animation complete on its event,
 * while the others complete as soon as their call is made.
 */
using Korvu.Game.Tutorial.Blackboards;

namespace Korvu.Game.Tutorial.Instructions;

/// <summary>Waits until nothing on the table moves before it changes the match.</summary>
public abstract class IdleMatchInstruction : MatchInstruction
{
    protected sealed override void Begin() => GlobalCoroutine.StartGlobalCoroutine(ExecuteWhenIdle());

    protected abstract void Execute();

    IEnumerator ExecuteWhenIdle()
    {
        // Checked before the first yield, so an idle table causes no wait.
        while (!TutorialMatch.IsIdle)
            yield return null;
        Execute();
    }
}

public sealed class DrawCardInstruction : IdleMatchInstruction
{
    public TargetPlayer playerDrawing;
    public int cardID;

    protected override void Execute()
    {
        // Subscribed before the card is spawned, so that the end of the animation cannot be
        // missed. The event does not say which card moved, so the next rearrangement to finish
        // ends the step.
        CardAnimation.OnHandRearrangeFinished += End;
        Match.SpawnCardToHand(ToCardID(cardID), playerDrawing, out _);
    }

    void End()
    {
        CardAnimation.OnHandRearrangeFinished -= End;
        CompleteInstruction();
    }
}

/// <summary>Makes the opponent draw and play a card.</summary>
public sealed class DrawAndPlayCardInstruction : IdleMatchInstruction
{
    public int cardID;

    protected override void Execute()
    {
        CardAnimation.OnCardPlayed += End;
        Match.SpawnAndPlayCardToOpponentHand(ToCardID(cardID));
    }

    void End()
    {
        CardAnimation.OnCardPlayed -= End;
        CompleteInstruction();
    }
}

/// <summary>Makes the opponent attack one of the player's fighters.</summary>
public sealed class AIBoardCreatureAttackAction : IdleMatchInstruction
{
    public bool useKorvuPower;
    public int attackingCardID, attackedCardID;

    protected override void Execute()
    {
        // The power takes no attacker, so attackingCardID is ignored here. Each branch subscribes
        // to the event that its own kind of attack raises.
        if (useKorvuPower)
        {
            Opponent.OnPowerUsed += End;
            Match.OpponentAttackBoardCreatureWithKorvuPower(ToCardID(attackedCardID));
            return;
        }
        CardAnimation.OnAttacking += End;
        Match.OpponentAttackBoardCreatureWithCreature(ToCardID(attackingCardID), ToCardID(attackedCardID));
    }

    Player Opponent => (Player)Match.clientAi.player;

    void End()
    {
        // Only one of the two was subscribed. Removing a handler that is not there does nothing,
        // so End need not know which.
        CardAnimation.OnAttacking -= End;
        Opponent.OnPowerUsed -= End;
        CompleteInstruction();
    }
}

public sealed class EndAITurnInstruction : IdleMatchInstruction
{
    protected override void Execute()
    {
        // Until the referee has answered, neither player is active.
        Match.clientAi.isActivePlayer = false;
        GameplayService.Instance!.gameplayController!.StopTurn(Match.clientAi);
        CompleteInstruction();
    }
}

public sealed class StartGameInstruction : Instruction
{
    public override void OnInstructionStart()
    {
        var referee = MasterServerManager.Instance!;
        // 0 means that turns have no time limit.
        referee.gameState.turnDuration = 0;
        referee.StartGame();
        CompleteInstruction();
    }
}

/// <summary>Enlarges a card in the player's hand.</summary>
public sealed class PreviewCardInstruction : MatchInstruction
{
    public int cardToPreview;

    protected override void Begin()
    {
        // Compares the id of the card type and takes the first match. If the hand has no such
        // card, the step completes without a preview.
        if (Match.clientPlayer.hand.cards.Find(card => card.cardId.id == cardToPreview) is { } card)
        {
            Screen.StopDraggingAndPreviews();
            Screen.tutorialShowsCard = true;
            Screen.ShowPreviewCard?.Invoke(card);
        }
        CompleteInstruction();
    }
}

/// <summary>
/// Ends the preview that PreviewCardInstruction leaves open. That step completes at once, so other
/// steps can run while the card is shown.
/// </summary>
public sealed class HideCardPreviewInstruction : MatchInstruction
{
    protected override void Begin()
    {
        Screen.tutorialShowsCard = false;
        Screen.HidePreviewCard?.Invoke();
        CompleteInstruction();
    }
}
