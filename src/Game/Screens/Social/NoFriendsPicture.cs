namespace Korvu.Game.Screens.Social;

/// <summary>
/// On the friends page, every friend has a window in a house. A player without friends sees this row of windows, with
/// a sleeping creature and a button to add a friend.
/// </summary>
static class NoFriendsPicture
{
    public const float Height = 282;

    /// <summary>Torvik, the Dojo Master, who sleeps in one of the windows.</summary>
    static readonly Korvu_LocalData Torvik = new()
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
            window.Area.Place(new(0, 1), new(6 + i * 304, -72), new(292, 192));
            if (i == 1)
                AddSleepingTorvik(window.Object);
            if (i != 2)
                continue;
            var button = window.Object.AddButton(LocIDs.Social_AddFriend, Tone.Green, addFriend);
            button.Area.Place(new(0.5f), default, new(276, 88), new(0.5f));
        }
    }

    static void AddSleepingTorvik(SceneObject window)
    {
        var room = window.AddArea("Room");
        room.Fill(10, 10, 10, 10);
        room.Object.Add<ClipRect>();
        room.Object.AddKorvu(Torvik, FriendAppearance.GetStateAppearance(FriendGameState.Offline).Pose)
            .Area.FillPart(Vector2.Zero, new(1, 0), 0, -26, 0, -176);
    }
}
