namespace Korvu.Game.Screens.Battle.History;

/// <summary>A card or hero that takes part in an action, with its changes.</summary>
/// <param name="Name">The name of the player to whom the card or hero belongs.</param>
/// <param name="HeroLook">The appearance of this player's hero.</param>
sealed record Participant(Outcome Outcome, bool BelongsToLocalPlayer, string Name, Korvu_LocalData? HeroLook)
{
    public CardID Card => Outcome.target.cardID;

    public bool IsHero => Card == TurnHistoryManager.NoCard;

    public Color SideColor => BelongsToLocalPlayer ? Palette.Blue : Palette.Red;

    public static Participant Create(GameState match, Outcome outcome)
    {
        var player = match.GetPlayer(outcome.target.photonViewID);
        return new(outcome, player?.IsLocalPlayer == true, player?.playerName ?? "", player?.korvuData);
    }
}
