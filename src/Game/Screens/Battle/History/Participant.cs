namespace Korvu.Game.Screens.Battle.History;

/// <summary>A card or hero that takes part in an action, with its changes.</summary>
/// <param name="Name">The name of the player to whom it belongs.</param>
/// <param name="Look">The look of that player's hero.</param>
sealed record Participant(Outcome Told, bool IsOurs, string Name, Korvu_LocalData? Look)
{
    public CardID Card => Told.target.cardID;

    public bool IsHero => Card == TurnHistoryManager.NoCard;

    public Color Dye => IsOurs ? Palette.Blue : Palette.Red;

    public static Participant Of(GameState match, Outcome told)
    {
        var player = match.GetPlayer(told.target.photonViewID);
        return new(told, player?.IsOurs == true, player?.playerName ?? "", player?.korvuData);
    }
}
