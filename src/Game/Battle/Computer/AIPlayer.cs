using Korvu;

/// <summary>
/// Sends the actions of a <see cref="ComputerPlayer"/> to the referee, and shows them at a speed that the player can
/// follow.
/// </summary>
public class AIPlayer : Player
{
    const float SecondsBeforeFirstAction = 0.5f, SecondsBeforeEndOfTurn = 0.5f;

    const float SecondsAfterAttack = 0.1f, SecondsAfterAttackerDefeated = 0.4f;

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
        yield return Pause(SecondsBeforeFirstAction);
        foreach (var action in computer.ChooseActions())
        {
            if (action is PlayerAction.PlayCard play)
            {
                var card = PlayCard(play);
                yield return Pause(Screen.GetSecondsToShowCard(card));
            }
            else if (action is PlayerAction.Attack attack)
            {
                yield return PerformAttack(attack);
                var isAttackerOnBoard = aiPlayer.board.Find(attack.Attacker) is not null;
                yield return Pause(isAttackerOnBoard ? SecondsAfterAttack : SecondsAfterAttackerDefeated);
            }
        }
        yield return Pause(SecondsBeforeEndOfTurn);
        GameplayService.Instance!.gameplayController!.StopTurn(State.currentOpponent);
    }

    public bool TryToPlayCard(RuntimeCard card)
    {
        if (computer.Play(card) is not { } play)
            return false;
        PlayCard(play);
        return true;
    }

    public void AIFightCreature(CardID attackingCardID, CardID attackedCardID)
    {
        if (computer.GetPlayableBoardCreatureWithCardID(attackingCardID) is { } attacker
            && computer.GetOpponentCreature(checkForGuardian: false, attackedCardID.id) is { } target)
            StartRoutine(AIFightCreature(attacker, target));
    }

    public void AIFightCreatureWithKorvuPower(CardID attackedCardID)
    {
        if (computer.GetOpponentCreature(checkForGuardian: false, attackedCardID.id) is { } target)
            StartRoutine(ActivatePower(aiPlayer, TargetData.Card(target)));
    }

    static IEnumerator Pause(float seconds)
    {
        yield return Wait.Seconds(seconds);
        yield return Wait.Until(() => GameplayService.steps.IsIdle);
    }

    RuntimeCard PlayCard(PlayerAction.PlayCard play)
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

    IEnumerator PerformAttack(PlayerAction.Attack attack)
    {
        var attacker = aiPlayer.board.Find(attack.Attacker) ?? aiPlayer.weapons.Find(attack.Attacker)!;
        return attack.Fighter is { } targetId ? AIFightCreature(attacker, humanPlayer.board.Find(targetId)!)
            : AIFightPlayer(attacker);
    }

    IEnumerator AIFightCreature(RuntimeCard attackingCard, RuntimeCard attackedCard) =>
        Attack(attackingCard, humanPlayer.GetBoardCreature(attackedCard.instanceId),
            () => SendFightCreatureMessage(attackingCard, attackedCard));

    IEnumerator AIFightPlayer(RuntimeCard attackingCard) =>
        Attack(attackingCard, humanPlayer.avatar,
            () => SendFightPlayerMessage(attackingCard, TargetData.Hero(humanPlayer)));

    IEnumerator Attack(RuntimeCard attackingCard, IBoardCreature? target, Func<MatchStep> beginStep) =>
        Attack(aiPlayer.GetBoardCreature(attackingCard.instanceId) ?? aiPlayer.avatar, target,
            () => ApplyAttack(attackingCard, beginStep()));
}
