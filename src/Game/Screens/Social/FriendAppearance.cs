/*
 * Maps a friend's stored data and game state to what the social screens draw. GetKorvuLook prefers
 * the Korvu that the friend has chosen and otherwise derives one from the friend's ID.
 * GetStateAppearance gives the text, colour tone and pose that belong together for a state.
 */
using Korvu.Game.Creatures.Motions;
using Korvu.Game.Creatures.Portraits;
using Quorvell.Server;

namespace Korvu.Game.Screens.Social;

/// <summary>Chooses the Korvu and the pose with which a friend is shown.</summary>
static class FriendAppearance
{
    public static readonly Artwork StrangerSilhouette = new Cutout(Cutout.LoadPicture("friend-caramel"))
    {
        SilhouetteColor = Color.Parse("#8A7BC4"),
    };

    static readonly Pose LookingAway = new() { Yaw = 74, BoneAngles = Pose.CreateBoneAngles(("Head", new(-6, 0, -5))) };

    /// <summary>
    /// Closes the eyes by shrinking the eye bones and giving the lid bones their full size.
    /// </summary>
    static readonly Pose Asleep = new()
    {
        BoneAngles = Pose.CreateBoneAngles(("Head", new(14, 0, 14))),
        BoneScales = new Dictionary<string, float>
        {
            ["RightEye"] = KorvuMotions.HiddenBoneScale, ["LeftEye"] = KorvuMotions.HiddenBoneScale,
            ["RightLid"] = 1, ["LeftLid"] = 1,
        },
    };

    static readonly Pose Fighting = new()
    {
        Yaw = -62, BoneAngles = Pose.CreateBoneAngles(("RightArm", new(0, -70, 30)), ("LeftArm", new(0, 40, -50)),
            ("RightForearm", new(0, -30, 20)), ("Head", new(4, 0, 4))),
    };

    static List<Korvu_LocalData> AllLooks => KorvuService.instance.korvuImportData.korvuLocalData;

    /// <summary>
    /// A missing value, a text that is not a number and an ID without a look all lead to the choice
    /// by friend ID.
    /// </summary>
    public static Korvu_LocalData GetKorvuLook(IFriend friend) =>
        (int.TryParse(friend.CustomData.GetValueOrDefault(ServerConstants.FRIEND_KORVU_KEY), out var korvuId)
            ? AllLooks.Find(look => look.id == korvuId) : null)
        ?? ChooseLookByFriendId(friend.Id);

    static Korvu_LocalData ChooseLookByFriendId(string friendId)
    {
        var looks = AllLooks;
        // Computed by hand because string.GetHashCode differs between runs, while a friend should
        // keep the same look. The ID "A" gives 17 * 31 + 65 = 592, which selects index 2 of 10
        // looks. The list must not be empty, and changing its length changes the choices.
        var hash = friendId.Aggregate(17u, static (sum, letter) => sum * 31 + letter);
        return looks[(int)(hash % looks.Count)];
    }

    public static (LocID Text, Tone Tone, Pose Pose) GetStateAppearance(FriendGameState state) => state switch
    {
        FriendGameState.InMenus => (LocIDs.Social_InMenus, Tone.Green, Pose.Greeting),
        FriendGameState.InGame => (LocIDs.Social_InGame, Tone.Orange, Fighting),
        FriendGameState.Busy => (LocIDs.Social_Busy, Tone.Red, LookingAway),
        _ => (LocIDs.Social_Offline, Tone.Stone, Asleep),
    };
}
