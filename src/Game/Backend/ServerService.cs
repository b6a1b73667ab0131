namespace Korvu.Game.Backend;

/// <summary>The way to the server and to who is signed in there.</summary>
public static class ServerService
{
    static User? user;

    public static User User => user ?? throw new InvalidOperationException("Nobody is signed in.");

    /// <summary>Makes this the player, and tells the services in the order in which they build on each other.</summary>
    public static void SignIn(User signedIn)
    {
        user = signedIn;
        User.OnPlayfabCatalogCardDataSet?.Invoke();
        User.OnPlayfabInventoryCardDataSet?.Invoke();
        User.OnPlayfabInventoryKorvuDataSet?.Invoke();
        User.OnAllPlayfabDataSet?.Invoke();
    }
}
