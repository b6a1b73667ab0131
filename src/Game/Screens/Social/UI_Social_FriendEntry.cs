/*
 * Builds a friend's entry from a painted window, a Korvu clipped to the window's opening, and a
 * paper plate with name and state. The template creates the parts once per entry with neutral
 * content. SetupVisualElement then fills them from the friend's data, and a press goes through the
 * base class to the subscribers of the entry.
 */
using Quorvell.Server;

namespace Korvu.Game.Screens.Social;

/// <summary>A friend's Korvu behind the window of a house.</summary>
public sealed class UI_Social_FriendEntry : UI_Social_PlayerEntryBase<IFriend>
{
    ArtworkImage window = null!;
    KorvuPicture korvuPicture = null!;
    UILocLabelTextMesh stateText = null!;
    Image stateLight = null!;

    public static Template Template { get; } = new("Friend", root => root.Add<UI_Social_FriendEntry>(entry =>
    {
        entry.window = root.AddPainting(new HouseWindow(IsLit: true), "Window");
        entry.window.Area.Fill(bottom: 62);
        // An invisible image over the whole entry receives the touches for the button, since the
        // window and the name plate are excluded from raycasts.
        root.Add<Image>(static touchArea => touchArea.Color = Color.Clear);
        root.Add<Button>(static button => button.DoubleClickCountsOnce = true).OnClick += entry.UI_OnEntryPressed;
        entry.window.IsRaycastTarget = false;
        var windowOpening = entry.window.Object.AddArea("Room");
        windowOpening.Fill(left: 10, bottom: 10, right: 10, top: -30);
        // Cuts off the parts of the Korvu that reach beyond the opening, as its area starts 26
        // below the lower edge.
        windowOpening.Object.Add<ClipRect>();
        entry.korvuPicture = windowOpening.Object.AddKorvu();
        entry.korvuPicture.Area.SetAnchorsAndMargins(Vector2.Zero, new(1, 0), bottom: -26, top: -196);
        var namePlate = root.AddPaper();
        namePlate.IsRaycastTarget = false;
        namePlate.Area.SetAnchorsAndMargins(Vector2.Zero, new(1, 0), left: 8, right: 8, top: -76);
        entry.playerNameLabel = namePlate.Object.AddText("", TextStyle.Body with { Size = 30 });
        entry.playerNameLabel.Area.Fill(left: 10, bottom: 34, right: 10, top: 2);
        entry.stateText = namePlate.Object.AddLabel(textId: 0, TextStyle.Note with { Size = 27 });
        entry.stateText.Area.Fill(left: 34, bottom: 2, right: 10, top: 36);
        entry.stateLight = namePlate.Object.AddDisc(Tone.Green);
        entry.stateLight.Area.Place(Vector2.Zero, new(16, 10), new(24));
    }));

    public override string GetDisplayName() => data.DisplayName;

    public override string GetID() => data.Id;

    public override void SetupVisualElement()
    {
        base.SetupVisualElement();
        // Text, light and pose come from one lookup, so they can't contradict each other for a
        // given state.
        var (textId, tone, pose) = FriendAppearance.GetStateAppearance(data.GameState);
        stateText.Set(textId);
        stateLight.Sprite = WidgetSprites.Disc(tone);
        // The template starts with a lit window, so an offline friend needs the artwork replaced
        // by a dark one.
        window.Artwork = new HouseWindow(IsLit: data.GameState != FriendGameState.Offline);
        korvuPicture.Show(FriendAppearance.GetKorvuLook(data), pose);
    }
}
