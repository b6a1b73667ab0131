/*
 * Shows an open friend request, whether the other player sent it or the user did.
 * SetupVisualElement picks the text and the visible buttons by the direction of the request. The
 * buttons only raise events with the friend and this entry, and the subscriber carries out the
 * answer.
 */
using Korvu.Engine.Text;
using Quorvell.Server;

namespace Korvu.Game.Screens.Social;

public sealed class UI_Social_FriendRequestEntry : UI_Social_PlayerEntryBase<IFriend>
{
    SceneObject requestRecievedFromOtherPlayer = null!;
    UILocLabelTextMesh state = null!;

    public event Action<IFriend, UI_Social_FriendRequestEntry>? onAcceptButtonPress, onDeclineButtonPress;

    public static Template Template { get; } = new("Friend Request",
        static root => root.Add<UI_Social_FriendRequestEntry>(entry =>
        {
            var paper = root.AddPaper();
            paper.Area.Fill(4, 4, 4, 4);
            entry.playerNameLabel = paper.Object.AddText("", TextStyle.Body with { Size = 34 }, TextAlignment.Left);
            entry.playerNameLabel.Area.Fill(24, 38, 276, 2);
            entry.state = paper.Object.AddLabel(0, TextStyle.Note with { Size = 27 }, TextAlignment.Left);
            entry.state.Area.Fill(24, 6, 276, 44);
            var acceptButton = paper.Object.AddCustomButton(Tone.Green, entry.UI_OnAcceptPress, out var acceptContent);
            acceptContent.AddLabel(LocIDs.Social_Accept, TextStyle.Caption with { Size = 38 }).Area.Fill(14, 2, 14, 2);
            acceptButton.Area.Place(new(1, 0.5f), new(-88, 0), new(172, 72));
            // Kept so that SetupVisualElement can hide the accept button on requests that the user
            // sent.
            entry.requestRecievedFromOtherPlayer = acceptButton.Object;
            var declineButton = paper.Object.AddCrossButton(entry.UI_OnDeclinePress);
            declineButton.Area.Place(new(1, 0.5f), new(-10, 0), new(66, 72));
        }));

    public override string GetDisplayName() => data.DisplayName;

    public override string GetID() => data.Id;

    public override void SetupVisualElement()
    {
        base.SetupVisualElement();
        // Any status other than RequestReceived is treated as a request the user sent. Such an
        // entry has no accept button, but the cross button stays in both cases.
        var isReceived = data.Status == FriendStatus.RequestReceived;
        requestRecievedFromOtherPlayer.SetActive(isReceived);
        // The two text ids are easily confused: Social_FriendRequestPending is for a received
        // request, Social_RequestPending for a sent one.
        state.Set(isReceived ? LocIDs.Social_FriendRequestPending : LocIDs.Social_RequestPending);
    }

    public void UI_OnAcceptPress() => onAcceptButtonPress?.Invoke(data, this);

    public void UI_OnDeclinePress() => onDeclineButtonPress?.Invoke(data, this);
}
