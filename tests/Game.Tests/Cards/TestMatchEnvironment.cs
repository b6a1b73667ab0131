using Korvu.Records.Content;

namespace Korvu.Game.Tests.Cards;

/// <summary>Provides the card catalogue for cards that are not part of a real match.</summary>
sealed class TestMatchEnvironment : IMatchEnvironment
{
    public MatchTables tables { get; } = new(GameTables.Shipped);

    public FullCatalogCard? GetFullCatalogCard(CardID cardID) =>
        CardService.instance.catalogCards.GetFullCatalogCard(cardID);

    public void ReportFailure(Exception failure) => throw failure;
}
