/*
 * Builds four windows, of which the third is lit and holds the button for adding a friend, while
 * Torvik sleeps in the second.
 */
namespace Korvu.Game.Screens.Social;

/// <summary>A row of house windows that players without friends see on the friends page.</summary>
static class NoFriendsPicture
{
    /// <summary>
    /// The windows reach down to 72 + 192 = 264, which leaves 18 below them.
    /// </summary>
    public const float Height = 282;

    /// <summary>Torvik is the player's teacher.</summary>
    static readonly Korvu_LocalData TorvikLook = new()
    {
        fur = "Cocoa", eyes = "ThirdEye", mouth = "Whiskers", clothes = "KnightArmor",
        headwear = "Crown", accessory = "",
    };

    public static void AddTo(SceneObject parent, Action addFriend)
    {
        for (var i = 0; i < 4; i++)
        {
            var window = parent.AddPainting(new HouseWindow(IsLit: i == 2), "Window");
            window.IsRaycastTarget = false;
            // A step of 304 leaves a gap of 12 between windows; the last one ends at 6 + 3 * 304 +
            // 292 = 1210.
            window.Area.Place(new(0, 1), new(6 + i * 304, -72), new(292, 192));
            if (i == 1)
                AddSleepingTorvik(window.Object);
            if (i != 2)
                continue;
            var button = window.Object.AddButton(LocIDs.Social_AddFriend, Tone.Green, addFriend);
            button.Area.Place(new(0.5f), position: default, new(276, 88), pivot: new(0.5f));
        }
    }

    static void AddSleepingTorvik(SceneObject window)
    {
        var room = window.AddArea("Room");
        room.Fill(left: 10, bottom: 10, right: 10, top: 10);
        // Torvik is larger than the room and reaches past its top and bottom, so he must be cut
        // off there.
        room.Object.Add<ClipRect>();
        room.Object.AddKorvu(TorvikLook, FriendAppearance.GetStateAppearance(FriendGameState.Offline).Pose)
            .Area.SetAnchorsAndMargins(Vector2.Zero, new(1, 0), left: 0, bottom: -26, right: 0, top: -176);
    }
}
