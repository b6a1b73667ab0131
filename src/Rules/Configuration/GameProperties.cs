namespace Varnkit;

/// <summary>The automatic actions in a match, and the conditions that end the match.</summary>
public class GameProperties
{
    const int Deck = (int)GameZonesEnum.Deck;
    const int Hand = (int)GameZonesEnum.Hand;
    const int Life = (int)PlayerStatsEnum.Life;
    const int Mana = (int)PlayerStatsEnum.Mana;

    public List<GameAction> turnEndActions = [];

    /// <summary>Currently unused, like <see cref="GetTurnTimer"/>.</summary>
    public virtual int turnDuration => 75;

    public virtual List<GameAction> gameStartActions =>
        [new ShuffleCardsAction { target = GameActionTarget.AllPlayers, zoneId = Deck }];

    public virtual List<GameAction> turnStartActions =>
    [
        new SetPlayerStatAction
        {
            target = GameActionTarget.CurrentPlayer, statId = Mana, value = new TurnNumberValue(),
        },
        new MoveCardsAction(Deck, Hand, GameActionTarget.CurrentPlayer, _numCards: 1),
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
