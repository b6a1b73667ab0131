/*
 * Holds the identity of a signed-in player, taken once from the session, and the names to show.
 * The constructor and SetNewDisplayName both go through SetDisplayNames, which keeps the full and
 * the shortened name in step.
 */
using Korvu.Records.Calls;
using Quorvell.Server;

namespace Korvu.Server.PlayFab;

/// <summary>The signed-in player.</summary>
public sealed class PlayFabUser : IUser
{
    public PlayFabUser(PlayerSession _login, string? _displayName)
    {
        (UserMasterId, UserTitleId, NewUser) = (_login.PlayerId, _login.PlayerId, _login.NewlyCreated);
        SetDisplayNames(_displayName);
    }

    public string UserMasterId { get; }

    public string UserTitleId { get; }

    public bool NewUser { get; }

    public string DisplayName { get; private set; } = "";

    /// <summary>
    /// A name that starts with '#', such as "#31", stays whole here, so that shortening never
    /// leaves an empty name.
    /// </summary>
    public string DisplayNameAdjusted { get; private set; } = "";

    public void SetNewDisplayName(string newDisplayName) => SetDisplayNames(newDisplayName);

    void SetDisplayNames(string? displayName)
    {
        // Null leaves both names as they are.
        if (displayName is null)
            return;
        // Of a name such as "Mochi#31", players see only "Mochi".
        var hashIndex = displayName.IndexOf('#');
        (DisplayName, DisplayNameAdjusted) = (displayName, hashIndex > 0 ? displayName[..hashIndex] : displayName);
    }
}
