namespace Korvu.Game.Screens.Battle.History;

/// <summary>A card or hero in an entry of the match history.</summary>
/// <param name="Name">The name of the player who owns the card or hero.</param>
sealed record Participant(Outcome Outcome, bool BelongsToLocalPlayer, string Name, Korvu_LocalData? OwnerLook)
{
    public CardID Card => Outcome.target.cardID;

    public bool IsHero => Card == TurnHistoryManager.NoCard;

    public Color PlayerColor => BelongsToLocalPlayer ? Palette.Blue : Palette.Red;

    public static Participant Create(GameState match, Outcome outcome)
    {
        var player = match.GetPlayer(outcome.target.photonViewID);
        return new(outcome, player?.IsLocalPlayer == true, player?.playerName ?? "", player?.korvuData);
    }
}
