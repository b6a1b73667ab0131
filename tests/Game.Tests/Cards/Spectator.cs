using Korvu.Records.Content;

namespace Korvu.Game.Tests.Cards;

/// <summary>Lets cards of the catalogue be part of a match that nobody plays.</summary>
sealed class Spectator : IMatchEnvironment
{
    public MatchTables tables { get; } = new(GameTables.Shipped);

    public FullCatalogCard? GetFullCatalogCard(CardID cardID) =>
        CardService.instance.catalogCards.GetFullCatalogCard(cardID);

    public void ReportFailure(Exception failure) => throw failure;
}
