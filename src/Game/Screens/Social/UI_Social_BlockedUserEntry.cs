/*
 * Shows a blocked player as a plain name plate, with name and id read from the BlockedUser record
 * it was given.
 */
namespace Korvu.Game.Screens.Social;

public sealed class UI_Social_BlockedUserEntry : UI_Social_PlayerEntryBase<BlockedUsers.BlockedUser>
{
    public static Template Template { get; } = new("Blocked Player",
        static root => root.Add<UI_Social_BlockedUserEntry>(static entry => entry.AddNamePlate()));

    public override string GetDisplayName() => data.displayName;

    public override string GetID() => data.userID;
}
