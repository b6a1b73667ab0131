using Korvu.Game.Backend;
using Korvu.Records.Calls;
using Korvu.Records.Content;
using Korvu.Server.PlayFab;

namespace Korvu.Game.Showroom;

/// <summary>A player for tools and tests that need cards but no server.</summary>
static class ContentPlayer
{
    /// <summary>Signs in a player who owns every card twice.</summary>
    public static void SignIn() => SignIn(GameTables.Shipped.CardCatalogue, GameTables.Shipped.CardCatalogue.ConvertAll(card =>
        new PlayFabInventoryCardData { itemId = card.currentId, itemInstanceId = $"{card.currentId}", countStandard = 2 }));

    public static void SignIn(List<PlayfabCardData> catalogue, List<PlayFabInventoryCardData> owned)
    {
        var user = new User(new PlayFabUser(new SignedIn("Nobody", "", default, NewlyCreated: false), null), new PlayFabServerAdapter());
        user.UserContentTitleData.playfabCatalogCardDataList = catalogue;
        user.UserPlayerData.userPlayfabInventoryCardData.allInventoryCards = owned;
        ServerService.Present(user);
    }
}
