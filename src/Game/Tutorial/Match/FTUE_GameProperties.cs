namespace Korvu.Game.Tutorial.Match;

/// <summary>The rules of the tutorial match. A turn starts with new mana, but without a new card.</summary>
public sealed class FTUE_GameProperties : GameProperties
{
    public override List<GameAction> turnStartActions =>
        [new SetPlayerStatAction
        {
            target = GameActionTarget.CurrentPlayer, statId = (int)PlayerStatsEnum.Mana, value = new TurnNumberValue(),
        }];
}
