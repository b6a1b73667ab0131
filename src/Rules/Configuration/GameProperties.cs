namespace Varnkit;

/// <summary>The course of a match: what happens at its start and at the start of each turn, and when it ends.</summary>
public class GameProperties
{
    const int Deck = (int)GameZonesEnum.Deck;
    const int Hand = (int)GameZonesEnum.Hand;
    const int Life = (int)PlayerStatsEnum.Life;
    const int Mana = (int)PlayerStatsEnum.Mana;

    public List<GameAction> turnEndActions = [];

    /// <summary>Currently unused: the match settings contain the time for a turn.</summary>
    public virtual int turnDuration => 75;

    public virtual List<GameAction> gameStartActions =>
        [new ShuffleCardsAction { target = GameActionTarget.AllPlayers, zoneId = Deck }];

    public virtual List<GameAction> turnStartActions =>
    [
        new SetPlayerStatAction
        {
            target = GameActionTarget.CurrentPlayer, statId = Mana, value = new TurnNumberValue(),
        },
        new MoveCardsAction(Deck, Hand, GameActionTarget.CurrentPlayer, 1),
    ];

    public virtual List<EndGameCondition> endGameConditions =>
    [
        new PlayerStatEndGameCondition
        {
            type = EndGameType.Loss, statId = Life, op = ConditionOperator.LessThanOrEqualTo, value = 0,
        },
    ];

    public int GetTurnTimer() => turnDuration;
}
