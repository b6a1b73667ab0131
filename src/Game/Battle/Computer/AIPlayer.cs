using Korvu;
using Korvu.Audio;
using Quorvell.Events;

/// <summary>The computer opponent. It plays by simple rules, one thing after the other, and asks the referee like anybody.</summary>
public partial class AIPlayer : Player
{
    /// <summary>In seconds: before the first deed, after a shot, after a fighter has come back from his blow, and before the end.</summary>
    const float Opening = 0.5f, AfterShot = 0.4f, Moment = 0.1f, BeforeEnd = 0.5f;

    public PlayerInfo aiPlayer = null!;
    public PlayerInfo humanPlayer = null!;

    Routine? turn;

    public override void OnStartGame(StartGameMessage msg) => (aiPlayer, humanPlayer) = (State.currentOpponent!, State.currentPlayer!);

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
        foreach (var card in GetCreatureCardsInHand())
            if (TryToPlayCard(card))
                yield return Think(Screen.TimeToRead(card));
        foreach (var card in GetSpellCardsInHand())
            if (TryToPlayCard(card))
                yield return Think(Screen.TimeToRead(card));
        if (GetWeaponCard() is null && GetWeaponCardsInHand().Find(TryToPlayCard) is { } taken)
            yield return Think(Screen.TimeToRead(taken));
        yield return Think(Moment);

        if (ChoosePowerTarget() is { } target)
        {
            yield return ActivatePower(aiPlayer, target);
            yield return Think(AfterShot);
        }

        var fighters = GetBoardCreatures();
        if (GetWeaponCard() is { } weapon && CanAttack(weapon) && Attack(weapon, fighters) is { } strike)
        {
            yield return strike;
            yield return Think(AfterShot);
        }
        foreach (var (index, card) in fighters.Index())
        {
            if (!CanAttack(card) || Attack(card, fighters.Skip(index + 1)) is not { } attack)
                continue;
            yield return attack;
            yield return Think(Moment);
        }
        yield return Think(BeforeEnd);
        GameplayService.Instance!.gameplayController!.StopTurn(State.currentOpponent);
    }

    /// <summary>Plays a card if that is possible and makes sense.</summary>
    public bool TryToPlayCard(RuntimeCard card)
    {
        var board = aiPlayer.board;
        // The card that was played before may have thrown it away.
        if (!aiPlayer.hand.cards.Contains(card) || Rulebook.WhyNotPlay(State, card) is not null)
            return false;
        var target = new TargetData();
        if (card.runtimeAbilities is [var ability, ..] && Effect.IsTargetingRequired(ability) && !(target = GetAbilityTarget(card, ability)).hasTarget)
            return false;
        if (Backfire.IsReckless(aiPlayer, Backfire.OfUse(aiPlayer, card.runtimeAbilities, target, card)))
            return false;

        var step = GameplayService.steps.Begin(() =>
            State.effectSolver!.MoveCard(aiPlayer.photonID, card, GameZonesEnum.Hand, GameZonesEnum.Board, target));
        PayResourceCosts(card);
        card.boardIndex = card.placementIndex = board.cards.Count;
        aiPlayer.hand.RemoveCard(card);
        board.AddCard(card);
        if (card.cardType == CardTypesEnum.Fighter)
            Screen.AddCreatureToOpponentBoard(card);
        else
            aiPlayer.currentSpellCard = Screen.SpawnOpponentSpellCard(card, card.cardType);
        SendMoveCardMessage(card, GameZonesEnum.Hand, GameZonesEnum.Board, target);
        step.Take();
        Screen.RearrageBoard(isBottom: false);
        return true;
    }

    /// <summary>Lets the player follow, and everything come to rest.</summary>
    static IEnumerator Think(float seconds)
    {
        yield return Wait.Seconds(seconds);
        yield return Wait.For(() => GameplayService.steps.IsSettled);
    }

    /// <summary>
    /// On the hero where that wins the match, together with those who attack after him. Otherwise on a fighter that stands in the way, or
    /// else on any, or else on the hero; none where an eager one finds no fighter, or the own hero would hardly survive it.
    /// </summary>
    IEnumerator? Attack(RuntimeCard card, IEnumerable<RuntimeCard> others) =>
        Wins(card, others) ? AIFightPlayer(card)
        : GetOpponentCreature(checkForGuardian: true, AnyCard) is { } attacked
            ? card.cardType == CardTypesEnum.Weapon && Backfire.IsReckless(aiPlayer, Backfire.OfBlow(card, attacked)) ? null : AIFightCreature(card, attacked)
        : card.HasKeyword(CardPassivesEnum.Eager) ? null
        : AIFightPlayer(card);

    bool Wins(RuntimeCard card, IEnumerable<RuntimeCard> others) => !card.HasKeyword(CardPassivesEnum.Eager)
        && AttackOf(card) + others.Where(static other => CanAttack(other) && !other.HasKeyword(CardPassivesEnum.Eager)).Sum(AttackOf) >= humanPlayer.lifeLeft
        && !GetLiving(humanPlayer).Exists(static other => IsGuardian(other) && !other.HasKeyword(CardPassivesEnum.Stealth));

    IEnumerator AIFightCreature(RuntimeCard attackingCard, RuntimeCard attackedCard) =>
        Attack(ViewOf(attackingCard), humanPlayer.GetBoardCreature(attackedCard.instanceId), () =>
        {
            var step = SendFightCreatureMessage(attackingCard, attackedCard);
            EventManager.Fire(this, new Au_FightPlayer(AttackOf(attackingCard)));
            step.Take();
        });

    IEnumerator AIFightPlayer(RuntimeCard card) => Attack(ViewOf(card), humanPlayer.avatar, () =>
    {
        var step = SendFightPlayerMessage(card, TargetData.Hero(humanPlayer));
        EventManager.Fire(this, new Au_FightPlayer(AttackOf(card)));
        step.Take();
    });

    IBoardCreature? ViewOf(RuntimeCard card) => aiPlayer.GetBoardCreature(card.instanceId) ?? aiPlayer.avatar;

    /// <summary>Where the power is to go; none if it cannot be used.</summary>
    TargetData? ChoosePowerTarget()
    {
        if (aiPlayer.korvPower is not { abilities: [var ability, ..] } power || Rulebook.WhyNotUsePower(State, aiPlayer) is not null)
            return null;
        var isAimed = Effect.IsTargetingRequired(ability);
        var target = isAimed ? GetAbilityTarget(null, ability) : new TargetData();
        return (!isAimed || target.hasTarget) && !Backfire.IsReckless(aiPlayer, Backfire.OfUse(aiPlayer, power.abilities, target, null)) ? target : null;
    }

    TargetData GetAbilityTarget(RuntimeCard? card, RuntimeAbility ability)
    {
        var found = Rulebook.FindTargets(State, aiPlayer, card, ability);
        if (Backfire.IsReckless(aiPlayer, Backfire.OfUse(aiPlayer, [ability], TargetData.Hero(aiPlayer), card)))
            found.availablePlayers.Remove(aiPlayer);
        return found.availablePlayers.Count > 0 ? TargetData.Hero(Pick(found.availablePlayers)!)
            : found.availableCards.Count > 0 ? TargetData.Card(Pick(found.availableCards)!)
            : new TargetData();
    }

    static bool CanAttack(RuntimeCard card) => Rulebook.WhyNotStrike(card) is null;
}
