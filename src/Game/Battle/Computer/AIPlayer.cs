using Korvu;

/// <summary>
/// The computer opponent. <see cref="ComputerPlayer"/> decides what it does. This class sends the actions to the
/// referee and shows them at a speed that the player can follow.
/// </summary>
public class AIPlayer : Player
{
    /// <summary>The delay before the first action, and before the end of the turn, in seconds.</summary>
    const float Opening = 0.5f, Closing = 0.5f;

    /// <summary>
    /// The delay after an attack, in seconds. A fighter has returned to his place by then. A shot of the hero has only
    /// just hit, so the player needs longer to see it.
    /// </summary>
    const float AfterBlow = 0.1f, AfterShot = 0.4f;

    public PlayerInfo aiPlayer = null!;
    public PlayerInfo humanPlayer = null!;

    ComputerPlayer decisions = null!;
    Routine? turn;

    public override void OnStartGame(StartGameMessage msg)
    {
        (aiPlayer, humanPlayer) = (State.currentOpponent!, State.currentPlayer!);
        decisions = new ComputerPlayer(State, aiPlayer, Random.Shared);
    }

    public override void OnStartTurn(StartTurnMessage msg)
    {
        base.OnStartTurn(msg);
        if (msg.activePlayer == aiPlayer.photonID)
            turn = StartRoutine(PerformMove());
    }

    public override void OnEndTurn(EndTurnMessage msg)
    {
        base.OnEndTurn(msg);
        turn?.Stop();
    }

    public override void OnEndGame(EndGameMessage msg) => turn?.Stop();

    public virtual IEnumerator PerformMove()
    {
        yield return Think(Opening);
        foreach (var action in decisions.PlayTurn())
        {
            if (action is MatchAction.PlayCard play)
                yield return Think(Screen.ReadingTimeOf(Play(play)));
            else if (action is MatchAction.Attack strike)
            {
                yield return Strike(strike);
                yield return Think(aiPlayer.board.Find(strike.Attacker) is null ? AfterShot : AfterBlow);
            }
        }
        yield return Think(Closing);
        GameplayService.Instance!.gameplayController!.StopTurn(State.currentOpponent);
    }

    /// <summary>Plays a card from the hand, if that is possible.</summary>
    public bool TryToPlayCard(RuntimeCard card)
    {
        if (decisions.Play(card) is not { } play)
            return false;
        Play(play);
        return true;
    }

    /// <summary>Lets a fighter with this id attack one of the player's fighters.</summary>
    public void AIFightCreature(CardID attackingCardID, CardID attackedCardID)
    {
        if (decisions.GetPlayableBoardCreatureWithCardID(attackingCardID) is { } attacker
            && decisions.GetOpponentCreature(checkForGuardian: false, attackedCardID.id) is { } attacked)
            StartRoutine(AIFightCreature(attacker, attacked));
    }

    /// <summary>Uses the power of the computer's creature on one of the player's fighters.</summary>
    public void AIFightCreatureWithKorvuPower(CardID attackedCardID)
    {
        if (decisions.GetOpponentCreature(checkForGuardian: false, attackedCardID.id) is { } attacked)
            StartRoutine(ActivatePower(aiPlayer, TargetData.Card(attacked)));
    }

    /// <summary>Waits for this time, and until all animations have ended.</summary>
    static IEnumerator Think(float seconds)
    {
        yield return Wait.Seconds(seconds);
        yield return Wait.For(() => GameplayService.steps.IsSettled);
    }

    RuntimeCard Play(MatchAction.PlayCard play)
    {
        var card = aiPlayer.hand.Find(play.Card)!;
        var step = GameplayService.steps.Begin(() =>
            State.effectSolver!.MoveCard(aiPlayer.photonID, card, GameZonesEnum.Hand,
                GameZonesEnum.Board, play.Target));
        PayResourceCosts(card);
        card.boardIndex = card.placementIndex = play.BoardIndex;
        aiPlayer.hand.RemoveCard(card);
        aiPlayer.board.AddCard(card);
        if (card.cardType == CardTypesEnum.Fighter)
            Screen.AddCreatureToOpponentBoard(card);
        else
            aiPlayer.currentSpellCard = Screen.SpawnOpponentSpellCard(card, card.cardType);
        SendMoveCardMessage(card, GameZonesEnum.Hand, GameZonesEnum.Board, play.Target);
        step.Apply();
        Screen.RearrageBoard(isBottom: false);
        return card;
    }

    IEnumerator Strike(MatchAction.Attack strike)
    {
        var attacker = aiPlayer.board.Find(strike.Attacker) ?? aiPlayer.weapons.Find(strike.Attacker)!;
        return strike.Fighter is { } fighter ? AIFightCreature(attacker, humanPlayer.board.Find(fighter)!)
            : AIFightPlayer(attacker);
    }

    IEnumerator AIFightCreature(RuntimeCard attackingCard, RuntimeCard attackedCard) =>
        Attack(attackingCard, humanPlayer.GetBoardCreature(attackedCard.instanceId),
            () => SendFightCreatureMessage(attackingCard, attackedCard));

    IEnumerator AIFightPlayer(RuntimeCard card) =>
        Attack(card, humanPlayer.avatar, () => SendFightPlayerMessage(card, TargetData.Hero(humanPlayer)));

    IEnumerator Attack(RuntimeCard card, IBoardCreature? target, Func<MatchStep> send) =>
        Attack(aiPlayer.GetBoardCreature(card.instanceId) ?? aiPlayer.avatar, target, () => Land(card, send()));
}
