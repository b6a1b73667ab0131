using Korvu;

/// <summary>
/// The computer opponent. <see cref="ComputerPlayer"/> chooses its actions. This class sends them to the referee, and
/// shows them at a speed that the player can follow.
/// </summary>
public class AIPlayer : Player
{
    /// <summary>The delays before the first action and before the end of the turn, in seconds.</summary>
    const float StartDelay = 0.5f, EndDelay = 0.5f;

    /// <summary>The delays after the attack of a fighter and after the attack of the hero, in seconds.</summary>
    const float FighterAttackDelay = 0.1f, HeroAttackDelay = 0.4f;

    public PlayerInfo aiPlayer = null!;
    public PlayerInfo humanPlayer = null!;

    ComputerPlayer computer = null!;
    Routine? turnRoutine;

    public override void OnStartGame(StartGameMessage msg)
    {
        (aiPlayer, humanPlayer) = (State.currentOpponent!, State.currentPlayer!);
        computer = new ComputerPlayer(State, aiPlayer, Random.Shared);
    }

    public override void OnStartTurn(StartTurnMessage msg)
    {
        base.OnStartTurn(msg);
        if (msg.activePlayer == aiPlayer.photonID)
            turnRoutine = StartRoutine(PerformMove());
    }

    public override void OnEndTurn(EndTurnMessage msg)
    {
        base.OnEndTurn(msg);
        turnRoutine?.Stop();
    }

    public override void OnEndGame(EndGameMessage msg) => turnRoutine?.Stop();

    public virtual IEnumerator PerformMove()
    {
        yield return Pause(StartDelay);
        foreach (var action in computer.PlayTurn())
        {
            if (action is MatchAction.PlayCard play)
                yield return Pause(Screen.GetReadingTime(PlayCard(play)));
            else if (action is MatchAction.Attack attack)
            {
                yield return PerformAttack(attack);
                yield return Pause(aiPlayer.board.Find(attack.Attacker) is null ? HeroAttackDelay : FighterAttackDelay);
            }
        }
        yield return Pause(EndDelay);
        GameplayService.Instance!.gameplayController!.StopTurn(State.currentOpponent);
    }

    /// <summary>Plays a card from the hand, if that is possible.</summary>
    public bool TryToPlayCard(RuntimeCard card)
    {
        if (computer.Play(card) is not { } play)
            return false;
        PlayCard(play);
        return true;
    }

    /// <summary>Lets one of the computer's fighters attack one of the player's fighters.</summary>
    public void AIFightCreature(CardID attackingCardID, CardID attackedCardID)
    {
        if (computer.GetPlayableBoardCreatureWithCardID(attackingCardID) is { } attacker
            && computer.GetOpponentCreature(checkForGuardian: false, attackedCardID.id) is { } attacked)
            StartRoutine(AIFightCreature(attacker, attacked));
    }

    /// <summary>Uses the power of the computer's hero on one of the player's fighters.</summary>
    public void AIFightCreatureWithKorvuPower(CardID attackedCardID)
    {
        if (computer.GetOpponentCreature(checkForGuardian: false, attackedCardID.id) is { } attacked)
            StartRoutine(ActivatePower(aiPlayer, TargetData.Card(attacked)));
    }

    /// <summary>Waits for the given time, and then until the last action has been completed.</summary>
    static IEnumerator Pause(float seconds)
    {
        yield return Wait.Seconds(seconds);
        yield return Wait.Until(() => GameplayService.steps.IsIdle);
    }

    RuntimeCard PlayCard(MatchAction.PlayCard play)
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

    IEnumerator PerformAttack(MatchAction.Attack attack)
    {
        var attacker = aiPlayer.board.Find(attack.Attacker) ?? aiPlayer.weapons.Find(attack.Attacker)!;
        return attack.Fighter is { } target ? AIFightCreature(attacker, humanPlayer.board.Find(target)!)
            : AIFightPlayer(attacker);
    }

    IEnumerator AIFightCreature(RuntimeCard attackingCard, RuntimeCard attackedCard) =>
        Attack(attackingCard, humanPlayer.GetBoardCreature(attackedCard.instanceId),
            () => SendFightCreatureMessage(attackingCard, attackedCard));

    IEnumerator AIFightPlayer(RuntimeCard card) =>
        Attack(card, humanPlayer.avatar, () => SendFightPlayerMessage(card, TargetData.Hero(humanPlayer)));

    IEnumerator Attack(RuntimeCard card, IBoardCreature? target, Func<MatchStep> send) =>
        Attack(aiPlayer.GetBoardCreature(card.instanceId) ?? aiPlayer.avatar, target, () => ApplyAttack(card, send()));
}
