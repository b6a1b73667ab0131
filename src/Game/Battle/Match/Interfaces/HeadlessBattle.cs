namespace Korvu.Gameplay;

/// <summary>A battle screen without a picture, for tests and tools. It waits instead of showing animations.</summary>
public sealed class HeadlessBattle : Component, IBattleScreen
{
    /// <summary>How long the screen waits in place of each animation, in seconds.</summary>
    public static float AnimationTime { get; set; } = 0.5f;

    public static Template Template { get; } = new("Unseen Battle", item =>
    {
        item.Add<HeadlessBattle>();
        item.Add<GameplayController>();
        item.Add<GameplayActionQueue>();
    });

    static GameState State => GameplayService.gameState;

    float IBattleScreen.FighterArrivalTime => AnimationTime;

    void IBattleScreen.SetUpHero(PlayerInfo player, bool isLocal) =>
        (player.avatar, player.powerHolder) = (new Creature(null), new Creature(null));

    void IBattleScreen.AddCardToHand(RuntimeCard card)
    {
        if (!card.markForDeath)
            card.ownerPlayer!.AddCardToHard(new HandCard(card));
    }

    void IBattleScreen.AddCreatureToPlayerBoard(RuntimeCard card, ICardView playedCard) => Add(card);

    void IBattleScreen.AddCreatureToOpponentBoard(RuntimeCard card) => Add(card);

    void IBattleScreen.CreateCreatureFromEffect(RuntimeCard card) => Add(card);

    ICardView? IBattleScreen.SpawnOpponentSpellCard(RuntimeCard card, CardTypesEnum type) => new HandCard(card);

    object? IBattleScreen.RearrageBoard(bool isBottom)
    {
        if ((isBottom ? State.currentPlayer : State.currentOpponent) is { } player)
            foreach (var card in player.board.cards)
                card.placementIndex = card.boardIndex;
        return null;
    }

    object? IBattleScreen.Played(ICardView view) => Wait.Seconds(AnimationTime);

    object? IBattleScreen.OpponentDragOut(ICardView view, RuntimeCard card) => Wait.Seconds(AnimationTime);

    object? IBattleScreen.Attacking(IBoardCreature attacker, IBoardCreature target, Action onHit) =>
        StartRoutine(WaitAndHit(onHit));

    object? IBattleScreen.ActivatePowerAnimation(PlayerInfo player, RuntimePower power, Action onHit,
        TargetData target) => StartRoutine(WaitAndHit(onHit));

    static void Add(RuntimeCard card) => card.ownerPlayer!.BoardCards.Add(new Creature(card));

    static IEnumerator WaitAndHit(Action onHit)
    {
        yield return Wait.Seconds(AnimationTime);
        onHit();
        yield return Wait.Seconds(AnimationTime);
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

    sealed class Creature(RuntimeCard? runtimeCard) : IBoardCreature
    {
        public RuntimeCard? card => runtimeCard;

        public Vector3 position => default;

        public Quaternion rotation => Quaternion.Identity;

        public void PlayFX(string name) { }
    }
}
