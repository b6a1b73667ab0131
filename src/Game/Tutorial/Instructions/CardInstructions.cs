using Korvu.Game.Tutorial.Blackboards;

namespace Korvu.Game.Tutorial.Instructions;

/// <summary>A step that begins when the table is at rest: two copies of the match must agree on it.</summary>
public abstract class TableInstruction : MatchInstruction
{
    protected sealed override void Begin() => GlobalCoroutine.StartGlobalCoroutine(BeginAtRest());

    protected abstract void Act();

    IEnumerator BeginAtRest()
    {
        while (!Table.IsAtRest)
            yield return null;
        Act();
    }
}

/// <summary>Deals a player a card.</summary>
public sealed class DrawCardInstruction : TableInstruction
{
    public TargetPlayer playerDrawing;
    public int cardID;

    protected override void Act()
    {
        CardAnimation.OnHandRearrangeFinished += End;
        Match.SpawnCardToHand(Standard(cardID), playerDrawing, out _);
    }

    void End()
    {
        CardAnimation.OnHandRearrangeFinished -= End;
        CompleteInstruction();
    }
}

/// <summary>The master gets a card and plays it.</summary>
public sealed class DrawAndPlayCardInstruction : TableInstruction
{
    public int cardID;

    protected override void Act()
    {
        CardAnimation.OnCardPlayed += End;
        Match.SpawnAndPlayCardToOpponentHand(Standard(cardID));
    }

    void End()
    {
        CardAnimation.OnCardPlayed -= End;
        CompleteInstruction();
    }
}

/// <summary>The master attacks one of the player's fighters.</summary>
public sealed class AIBoardCreatureAttackAction : TableInstruction
{
    public bool useKorvuPower;
    public int attackingCardID, attackedCardID;

    protected override void Act()
    {
        if (useKorvuPower)
        {
            Computer.OnPowerUsed += End;
            Match.OpponentAttackBoardCreatureWithKorvuPower(Standard(attackedCardID));
            return;
        }
        CardAnimation.OnAttacking += End;
        Match.OpponentAttackBoardCreatureWithCreature(Standard(attackingCardID), Standard(attackedCardID));
    }

    Player Computer => (Player)Match.clientAi.player;

    void End()
    {
        CardAnimation.OnAttacking -= End;
        Computer.OnPowerUsed -= End;
        CompleteInstruction();
    }
}

public sealed class EndAITurnInstruction : TableInstruction
{
    protected override void Act()
    {
        // Until the referee has answered it is nobody's turn.
        Match.clientAi.isActivePlayer = false;
        GameplayService.Instance!.gameplayController!.StopTurn(Match.clientAi);
        CompleteInstruction();
    }
}

/// <summary>Begins the match, without a clock.</summary>
public sealed class StartGameInstruction : Instruction
{
    public override void OnInstructionStart()
    {
        var referee = MasterServerManager.Instance!;
        referee.gameState.turnDuration = 0;
        referee.StartGame();
        CompleteInstruction();
    }
}

/// <summary>Shows a card of the player's hand large.</summary>
public sealed class PreviewCardInstruction : MatchInstruction
{
    public int cardToPreview;

    protected override void Begin()
    {
        if (Match.clientPlayer.hand.cards.Find(card => card.cardId.id == cardToPreview) is { } card)
        {
            Screen.ShowHidePreview(false, null);
            Screen.LetHandGo();
            Screen.ftueShowsCard = true;
            Screen.ShowPreviewCard?.Invoke(card);
        }
        CompleteInstruction();
    }
}

public sealed class HideCardPreviewInstruction : MatchInstruction
{
    protected override void Begin()
    {
        Screen.ftueShowsCard = false;
        Screen.HidePreviewCard?.Invoke(null);
        CompleteInstruction();
    }
}
