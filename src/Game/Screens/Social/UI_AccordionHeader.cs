using Korvu.Engine.Tweens;

namespace Korvu.Game.Screens.Social;

/// <summary>A list with a heading that opens and closes it.</summary>
public class UI_AccordionHeader : Component
{
    const float ExpandedAngle = 0, CollapsedAngle = -90;

    readonly List<RectTransform> content = [];
    UILocLabelTextMesh titleLabel = null!, countText = null!, emptyLabel = null!;
    RectTransform contentTransform = null!, expandedIcon = null!;
    GridLayout grid = null!;
    SceneObject? noFriendsPicture;
    UILocLabelTextMesh? onlineText;
    bool expanded;

    public float contractedSize { get; init; } = 68;

    public float millisecondsPerPixel { get; init; } = 10;

    public float expandCollapseTransitionTime { get; init; } = 0.2f;

    public bool hideIfEmpty { get; private set; }

    /// <summary>Raised before the list opens or closes.</summary>
    public event Action<UI_AccordionHeader>? onHeaderPressed;

    internal static UI_AccordionHeader AddTo(SceneObject parent, LocID title, LocID empty,
        Color titleColor, Vector2 cellSize,
        bool startAsExpanded, bool hideIfEmpty = false)
    {
        var item = parent.AddArea("List");
        item.SizeDelta = new(1260, 68);
        return item.Object.Add<UI_AccordionHeader>(header =>
        {
            (header.expanded, header.hideIfEmpty) = (startAsExpanded, hideIfEmpty);
            item.Object.Add<ClipRect>();
            header.contentTransform = item.Object.AddArea("Content");
            header.contentTransform.FillPart(new(0, 1), Vector2.One, 16, -68, 16, 68);
            header.contentTransform.Pivot = new(0.5f, 1);
            header.grid = header.contentTransform.Object.Add<GridLayout>(grid =>
                (grid.CellSize, grid.Spacing, grid.FitsContent, grid.Padding) =
                    (cellSize, new(12), true, new(6, 12, 6, 12)));
            header.emptyLabel = item.Object.AddLabel(empty, TextStyle.Caption);
            header.emptyLabel.Area.FillPart(new(0, 1), Vector2.One, 30, -142, 30, 72);

            var beam =
                item.Object.AddPainting(new WoodBoard(Palette.Lacquer)
                {
                    CornerRadius = 8, Thickness = 4, ShadowSize = 8,
                }, "Beam");
            beam.Area.FillPart(new(0, 1), Vector2.One, 0, -60, 0, 0);
            beam.Object.Add<Button>(static button => button.IsToggle = true).OnClick += header.ToggleAccordionState;
            var cloth = beam.Object.AddPainting(new ClothStrip(titleColor), "Flag");
            cloth.IsRaycastTarget = false;
            cloth.Area.Place(new(0, 0.5f), new(26, 0), new(330, 56));
            header.titleLabel = cloth.Object.AddLabel(title, TextStyle.Caption with { Size = 36 },
                Engine.Text.TextAlignment.Left);
            header.titleLabel.Area.Fill(24, 0, 100, 2);
            header.countText = cloth.Object.AddText("0", TextStyle.Caption with { Size = 36 });
            header.countText.Area.Place(new(1, 0.5f), new(-34, 0), new(80, 50));
            var arrow = beam.Object.AddIcon("plain-arrow");
            arrow.Area.Place(new(1, 0.5f), new(-44, 0), new(40), new(0.5f));
            header.expandedIcon = arrow.Area;
        });
    }

    /// <summary>
    /// Adds a picture that is visible while the list is empty. It has a button, which calls
    /// <paramref name="addFriend"/>.
    /// </summary>
    internal void AddNoFriendsPicture(Action addFriend)
    {
        var picture = Object.AddArea("No friends");
        picture.FillPart(new(0, 1), Vector2.One, 16, -68 - NoFriendsPicture.Height, 16, 68);
        NoFriendsPicture.AddTo(picture.Object, addFriend);
        noFriendsPicture = picture.Object;
    }

    /// <summary>Shows in the heading how many players of the list are online.</summary>
    internal void AddOnlineCount(LocID text)
    {
        var beam = Object.Find("Beam")!;
        onlineText = beam.AddLabel(text, TextStyle.Caption with { Size = 36 }, Engine.Text.TextAlignment.Left);
        onlineText.Area.FillPart(Vector2.Zero, Vector2.One, 384, 2, 100, 4);
    }

    public RectTransform GetContentTransform() => contentTransform;

    public void SetTitle(int locID) => titleLabel.Set(locID);

    /// <summary>Updates the numbers in the heading.</summary>
    /// <param name="substrings">The number of players in the list, and how many of them are online.</param>
    public void SetLabelSubstrings(params LocSubstring[] substrings)
    {
        titleLabel.SetSubstituteStrings(substrings);
        countText.SetTextDirectly($"{content.Count}");
        onlineText?.SetSubstituteStrings([substrings[1]]);
        onlineText?.Object.SetActive(content.Count > 0);
    }

    public virtual LocSubstring[] GetLocSubstrings() => [$"{content.Count}", "0"];

    public void ToggleAccordionState()
    {
        onHeaderPressed?.Invoke(this);
        expanded = !expanded;
        UpdateState();
    }

    public void Expand()
    {
        expanded = true;
        UpdateState();
    }

    public void Collapse()
    {
        expanded = false;
        UpdateState();
    }

    public T AddNew<T>(Template template) where T : Component
    {
        Show();
        var entry = template.Instantiate<T>(contentTransform.Object);
        content.Add(RectTransform.Of(entry.Object));
        SetLabelSubstrings(GetLocSubstrings());
        emptyLabel.Object.SetActive(false);
        noFriendsPicture?.SetActive(false);
        UpdateState();
        return entry;
    }

    public void Remove(SceneObject entry)
    {
        content.Remove(RectTransform.Of(entry));
        entry.DestroyNow();
        SetLabelSubstrings(GetLocSubstrings());
        HandleEmpty();
    }

    public void ClearHeaderContents()
    {
        foreach (var entry in content)
            entry.Object.DestroyNow();
        content.Clear();
        SetLabelSubstrings(GetLocSubstrings());
        HandleEmpty();
    }

    public float GetPreferedSize()
    {
        if (content.Count == 0)
            return contractedSize + (noFriendsPicture is null ? 76 : NoFriendsPicture.Height);
        grid.Rebuild();
        return contractedSize + grid.ContentSize.Y;
    }

    public void HandleEmpty()
    {
        if (content.Count > 0)
            return;
        if (hideIfEmpty)
        {
            Hide();
            return;
        }
        emptyLabel.Object.SetActive(true);
        noFriendsPicture?.SetActive(true);
        UpdateState();
    }

    public void Show() => Object.SetActive(true);

    public void Hide() => Object.SetActive(false);

    public float GetTransitionTime(float size) => millisecondsPerPixel * size / 1000;

    protected override void Start() => ReplicateStateInstant();

    void ReplicateStateInstant()
    {
        SetHeight(expanded ? GetPreferedSize() : contractedSize);
        expandedIcon.Object.LocalAngles = new(0, 0, expanded ? ExpandedAngle : CollapsedAngle);
        HandleEmpty();
    }

    void UpdateState()
    {
        if (!IsActiveAndEnabled)
            return;
        Object.KillTweens();
        var (from, to) = (this.Area.Size.Y, expanded ? GetPreferedSize() : contractedSize);
        Tween.Start(Object, expandCollapseTransitionTime, amount => SetHeight(float.Lerp(from, to, amount)));
        expandedIcon.Object.RotateLocalTo(
            Quaternion.CreateFromAxisAngle(Vector3.UnitZ, (expanded ? ExpandedAngle : CollapsedAngle) * MathF.PI / 180),
            expandCollapseTransitionTime);
    }

    void SetHeight(float height) => this.Area.Resize(new(this.Area.Size.X, height));
}
