namespace Korvu.Game.Tutorial.Match;

/// <summary>The rules of the tutorial match, in which no card is drawn at the start of a turn.</summary>
public sealed class FTUE_GameProperties : GameProperties
{
    public override List<GameAction> turnStartActions =>
        [new SetPlayerStatAction
        {
            target = GameActionTarget.CurrentPlayer, statId = (int)PlayerStatsEnum.Mana, value = new TurnNumberValue(),
        }];
}
