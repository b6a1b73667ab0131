using Quorvell.Server;

namespace Korvu.Game.Screens.Social;

/// <summary>A friend's creature behind a window. Its pose shows what the friend is doing.</summary>
public sealed class UI_Social_FriendEntry : UI_Social_PlayerEntryBase<IFriend>
{
    Painting window = null!;
    KorvuPicture creature = null!;
    UILocLabelTextMesh stateText = null!;
    Image stateLight = null!;

    public static Template Template { get; } = new("Friend", root => root.Add<UI_Social_FriendEntry>(entry =>
    {
        entry.window = root.AddPainting(new HouseWindow(IsLit: true), "Window");
        entry.window.Area.Fill(0, 62);
        root.Add<Image>(static touchArea => touchArea.Color = Color.Clear);
        root.Add<Button>(static button => button.IsToggle = true).OnClick += entry.UI_OnEntryPressed;
        entry.window.IsRaycastTarget = false;
        var room = entry.window.Object.AddArea("Room");
        room.Fill(10, 10, 10, -30);
        room.Object.Add<ClipRect>();
        entry.creature = room.Object.AddKorvu();
        entry.creature.Area.FillPart(Vector2.Zero, new(1, 0), 0, -26, 0, -196);
        var namePlate = root.AddPaper();
        namePlate.IsRaycastTarget = false;
        namePlate.Area.FillPart(Vector2.Zero, new(1, 0), 8, 0, 8, -76);
        entry.playerNameLabel = namePlate.Object.AddText("", TextStyle.Body with { Size = 30 });
        entry.playerNameLabel.Area.Fill(10, 34, 10, 2);
        entry.stateText = namePlate.Object.AddLabel(0, TextStyle.Note with { Size = 27 });
        entry.stateText.Area.Fill(34, 2, 10, 36);
        entry.stateLight = namePlate.Object.AddDisc(Tone.Green);
        entry.stateLight.Area.Place(Vector2.Zero, new(16, 10), new(24));
    }));

    public override string GetDisplayName() => data.DisplayName;

    public override string GetID() => data.Id;

    public override void SetupVisualElement()
    {
        base.SetupVisualElement();
        var (text, tone, pose) = FriendAppearance.GetStateAppearance(data.GameState);
        stateText.Set(text);
        stateLight.Sprite = WidgetSprites.Disc(tone);
        window.Artwork = new HouseWindow(data.GameState != FriendGameState.Offline);
        creature.Show(FriendAppearance.GetKorvuLook(data), pose);
    }
}
