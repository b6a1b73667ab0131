namespace Korvu.Game.Screens.Battle.History;

/// <summary>Somebody who takes part in a deed, with what he has come out of it with.</summary>
/// <param name="Name">Of the player on his side.</param>
/// <param name="Look">Of that player's hero.</param>
sealed record Participant(Outcome Told, bool IsOurs, string Name, Korvu_LocalData? Look)
{
    public CardID Card => Told.who.cardID;

    public bool IsHero => Card == TurnHistoryManager.NoCard;

    public Color Dye => IsOurs ? Dyes.Blue : Dyes.Red;

    public static Participant Of(GameState match, Outcome told)
    {
        var player = match.GetPlayer(told.who.photonViewID);
        return new(told, player?.IsOurs == true, player?.playerName ?? "", player?.korvuData);
    }
}
