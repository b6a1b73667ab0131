namespace Korvu.Gameplay;

/// <summary>A battle screen that shows nothing, for tests and tools.</summary>
public sealed class HeadlessBattle : Component, IBattleScreen
{
    public static float SimulatedAnimationSeconds { get; set; } = 0.5f;

    public static Template Template { get; } = new("Unseen Battle", battle =>
    {
        battle.Add<HeadlessBattle>();
        battle.Add<GameplayController>();
        battle.Add<GameplayActionQueue>();
    });

    static GameState State => GameplayService.gameState;

    float IBattleScreen.OpponentFighterArrivalSeconds => SimulatedAnimationSeconds;

    void IBattleScreen.SetUpHero(PlayerInfo player, bool isLocal) =>
        (player.avatar, player.powerHolder) = (new BoardObject(null), new BoardObject(null));

    void IBattleScreen.AddCardToHand(RuntimeCard card) => card.ownerPlayer!.AddCardToHard(new HandCard(card));

    void IBattleScreen.AddCreatureToPlayerBoard(RuntimeCard card, ICardView view) => AddFighter(card);

    void IBattleScreen.AddCreatureToOpponentBoard(RuntimeCard card) => AddFighter(card);

    void IBattleScreen.CreateCreatureFromEffect(RuntimeCard card) => AddFighter(card);

    ICardView? IBattleScreen.SpawnOpponentSpellCard(RuntimeCard card, CardTypesEnum type) => new HandCard(card);

    object? IBattleScreen.RearrageBoard(bool isBottom)
    {
        if ((isBottom ? State.currentPlayer : State.currentOpponent) is { } player)
            foreach (var card in player.board.cards)
                card.placementIndex = card.boardIndex;
        return null;
    }

    object? IBattleScreen.Played(ICardView view) => Wait.Seconds(SimulatedAnimationSeconds);

    object? IBattleScreen.OpponentDragOut(ICardView view, RuntimeCard card) => Wait.Seconds(SimulatedAnimationSeconds);

    object? IBattleScreen.Attacking(IBoardCreature attacker, IBoardCreature target, Action onHit) =>
        StartRoutine(WaitAndHit(onHit));

    object? IBattleScreen.ActivatePowerAnimation(PlayerInfo player, RuntimePower power, Action onHit,
        TargetData target) => StartRoutine(WaitAndHit(onHit));

    static void AddFighter(RuntimeCard card) => card.ownerPlayer!.BoardCards.Add(new BoardObject(card));

    static IEnumerator WaitAndHit(Action onHit)
    {
        yield return Wait.Seconds(SimulatedAnimationSeconds);
        onHit();
        yield return Wait.Seconds(SimulatedAnimationSeconds);
    }

    sealed class HandCard(RuntimeCard runtimeCard) : IHandCardView
    {
        public RuntimeCard card => runtimeCard;

        public int manaCost => runtimeCard.definition.manaCost;

        public bool CardPlayable(bool checkEndTurnAction)
        {
            var owner = runtimeCard.ownerPlayer!;
            return owner.isActivePlayer && Rulebook.FindPlayRefusal(State, runtimeCard) is null
                && !(checkEndTurnAction && GameplayActionQueue.endTurnEnumerator is not null)
                && owner.HandCards.Contains(this);
        }
    }

    sealed class BoardObject(RuntimeCard? runtimeCard) : IBoardCreature
    {
        public RuntimeCard? card => runtimeCard;

        public Vector3 position => default;

        public Quaternion rotation => Quaternion.Identity;

        public void PlayFX(string name) { }
    }
}
