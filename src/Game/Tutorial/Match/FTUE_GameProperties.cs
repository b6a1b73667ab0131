namespace Korvu.Game.Tutorial.Match;

/// <summary>The course of the match that teaches: nobody draws by himself.</summary>
public sealed class FTUE_GameProperties : GameProperties
{
    public override List<GameAction> turnStartActions =>
        [new SetPlayerStatAction { target = GameActionTarget.CurrentPlayer, statId = (int)PlayerStatsEnum.Mana, value = new TurnNumberValue() }];
}
