/*
 * Keeps a column of entries under a heading and opens or closes it by animating the height of its
 * own area. AddTo builds the parts, and AddNoFriendsPicture and AddOnlineCount add optional ones.
 * Owners fill the list with AddNew and empty it with Remove or ClearHeaderContents. These keep the
 * labels and the empty state in step with the content, then let UpdateState move to the height
 * from GetPreferedSize. Start sets the first height without an animation.
 */
using Korvu.Engine.Tweens;

namespace Korvu.Game.Screens.Social;

/// <summary>A list with a heading that opens and closes it.</summary>
public class UI_AccordionHeader : Component
{
    const float ExpandedAngle = 0, CollapsedAngle = -90;

    /// <summary>
    /// The areas of the entries that AddNew created. The count on the heading and the empty state
    /// are taken from this list, so entries must be added and removed through the methods here.
    /// </summary>
    readonly List<RectTransform> content = [];
    UILocLabelTextMesh titleLabel = null!, countLabel = null!, emptyLabel = null!;
    RectTransform contentTransform = null!, expandedIcon = null!;
    GridLayout grid = null!;
    /// <summary>
    /// Stays null unless AddNoFriendsPicture was called, just as onlineLabel depends on
    /// AddOnlineCount.
    /// </summary>
    SceneObject? noFriendsPicture;
    UILocLabelTextMesh? onlineLabel;
    bool expanded;

    /// <summary>
    /// The height of the heading alone. It matches the 68 that AddTo uses for the size of the list
    /// and the top of the content, so a different value would cut the heading or show a strip of
    /// the content.
    /// </summary>
    public float contractedSize { get; init; } = 68;

    public float millisecondsPerPixel { get; init; } = 10;

    public float expandCollapseTransitionTime { get; init; } = 0.2f;

    public bool hideIfEmpty { get; private set; }

    public event Action<UI_AccordionHeader>? onHeaderPressed;

    internal static UI_AccordionHeader AddTo(SceneObject parent, LocID titleId, LocID emptyTextId,
        Color titleBandColor, Vector2 cellSize, bool startAsExpanded, bool hideIfEmpty = false)
    {
        var list = parent.AddArea("List");
        list.SizeDelta = new(1260, 68);
        return list.Object.Add<UI_AccordionHeader>(header =>
        {
            (header.expanded, header.hideIfEmpty) = (startAsExpanded, hideIfEmpty);
            // The content keeps its full height even when the list is closed. Clipping hides what
            // lies below the list's current height, so opening and closing only needs SetHeight.
            list.Object.Add<ClipRect>();
            header.contentTransform = list.Object.AddArea("Content");
            header.contentTransform.SetAnchorsAndMargins(new(0, 1), Vector2.One, left: 16,
                bottom: -68, right: 16, top: 68);
            // With the pivot at the top edge, the content grows downwards when the grid resizes
            // it, and stays attached to the heading.
            header.contentTransform.Pivot = new(0.5f, 1);
            header.grid = header.contentTransform.Object.Add<GridLayout>(grid =>
                (grid.CellSize, grid.Spacing, grid.ResizesToContent, grid.Padding) =
                    (cellSize, new(12), true, new(6, 12, 6, 12)));
            header.emptyLabel = list.Object.AddLabel(emptyTextId, TextStyle.Caption);
            header.emptyLabel.Area.SetAnchorsAndMargins(new(0, 1), Vector2.One, left: 30,
                bottom: -142, right: 30, top: 72);

            var beam = list.Object.AddPainting(
                new WoodBoard(Palette.Lacquer) { CornerRadius = 8, Thickness = 4, ShadowSize = 8 }, "Beam");
            beam.Area.SetAnchorsAndMargins(new(0, 1), Vector2.One, left: 0, bottom: -60, right: 0, top: 0);
            // Without this setting, a double click would open the list and close it again.
            beam.Object.Add<Button>(static button =>
                button.DoubleClickCountsOnce = true).OnClick += header.ToggleAccordionState;
            var cloth = beam.Object.AddPainting(new ClothStrip(titleBandColor), "Flag");
            cloth.IsRaycastTarget = false;
            cloth.Area.Place(new(0, 0.5f), new(26, 0), new(330, 56));
            header.titleLabel = cloth.Object.AddLabel(titleId, TextStyle.Caption with { Size = 36 },
                Engine.Text.TextAlignment.Left);
            header.titleLabel.Area.Fill(left: 24, bottom: 0, right: 100, top: 2);
            header.countLabel = cloth.Object.AddText("0", TextStyle.Caption with { Size = 36 });
            header.countLabel.Area.Place(new(1, 0.5f), new(-34, 0), new(80, 50));
            var arrow = beam.Object.AddIcon("plain-arrow");
            arrow.Area.Place(new(1, 0.5f), new(-44, 0), new(40), pivot: new(0.5f));
            header.expandedIcon = arrow.Area;
        });
    }

    internal void AddNoFriendsPicture(Action onAddFriendClick)
    {
        var picture = Object.AddArea("No friends");
        picture.SetAnchorsAndMargins(new(0, 1), Vector2.One, left: 16,
            bottom: -68 - NoFriendsPicture.Height, right: 16, top: 68);
        NoFriendsPicture.AddTo(picture.Object, onAddFriendClick);
        noFriendsPicture = picture.Object;
    }

    internal void AddOnlineCount(LocID textId)
    {
        // Relies on the name that AddTo gives the beam, so the two must be changed together.
        var beam = Object.Find("Beam")!;
        onlineLabel = beam.AddLabel(textId, TextStyle.Caption with { Size = 36 }, Engine.Text.TextAlignment.Left);
        onlineLabel.Area.SetAnchorsAndMargins(Vector2.Zero, Vector2.One, left: 384, bottom: 2, right: 100, top: 4);
    }

    public RectTransform GetContentTransform() => contentTransform;

    public void SetTitle(int locID) => titleLabel.Set(locID);

    /// <param name="substrings">The number of players in the list, and how many of them are online.</param>
    public void SetLabelSubstrings(params LocSubstring[] substrings)
    {
        titleLabel.SetSubstituteStrings(substrings);
        // The number on the heading comes from the entries themselves, not from the first
        // substring.
        countLabel.SetTextDirectly($"{content.Count}");
        // The second substring is read only if there is an online label, because the null check
        // also skips the argument. Lists without that label may therefore pass fewer substrings.
        onlineLabel?.SetSubstituteStrings([substrings[1]]);
        onlineLabel?.Object.SetActive(content.Count > 0);
    }

    /// <summary>
    /// The list doesn't know who is online and gives "0", so the owner has to call
    /// SetLabelSubstrings with the real number after adding entries.
    /// </summary>
    public virtual LocSubstring[] GetLocSubstrings() => [$"{content.Count}", "0"];

    public void ToggleAccordionState()
    {
        // Raised before the state changes, so listeners still see the list as it was before the
        // press.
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
        // A list with hideIfEmpty may be inactive at this point, and UpdateState does nothing on
        // an inactive list, so it is shown first.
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

    /// <summary>
    /// Destroys the entries right away, so that a refill in the same frame doesn't lay out old and
    /// new ones together. A list with hideIfEmpty disappears here until the next AddNew.
    /// </summary>
    public void ClearHeaderContents()
    {
        foreach (var entry in content)
            entry.Object.DestroyNow();
        content.Clear();
        SetLabelSubstrings(GetLocSubstrings());
        HandleEmpty();
    }

    /// <summary>
    /// The height when open. An empty list without a picture needs 68 + 76 = 144, which leaves room
    /// for the empty text. With entries it is 68 plus the height of the grid.
    /// </summary>
    public float GetPreferedSize()
    {
        if (content.Count == 0)
            return contractedSize + (noFriendsPicture is null ? 76 : NoFriendsPicture.Height);
        // Entries may have been added since the last layout, so the grid is arranged before its
        // size is read.
        grid.ArrangeWithNestedLayouts();
        return contractedSize + grid.RequiredSize.Y;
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

    /// <summary>
    /// The time grows with the distance: at 10 milliseconds per pixel, a size of 300 gives 3
    /// seconds.
    /// </summary>
    public float GetTransitionTime(float size) => millisecondsPerPixel * size / 1000;

    protected override void Start() => ReplicateStateInstant();

    void ReplicateStateInstant()
    {
        SetHeight(expanded ? GetPreferedSize() : contractedSize);
        expandedIcon.Object.LocalAngles = new(0, 0, expanded ? ExpandedAngle : CollapsedAngle);
        // For an empty list that stays visible, this also starts a tween, but its start and end
        // heights are equal, so nothing moves.
        HandleEmpty();
    }

    void UpdateState()
    {
        if (!IsActiveAndEnabled)
            return;
        // Stops a running height animation, because two of them would set different heights in the
        // same frame.
        Object.KillTweens();
        // Starts from the current height, so a press during the animation turns it around without
        // a jump. Opening an empty list goes from 68 to 144, and an amount of 0.5 gives 106.
        var (startHeight, endHeight) = (this.Area.Size.Y, expanded ? GetPreferedSize() : contractedSize);
        Tween.Start(Object, expandCollapseTransitionTime,
            amount => SetHeight(float.Lerp(startHeight, endHeight, amount)));
        var iconAngle = expanded ? ExpandedAngle : CollapsedAngle;
        expandedIcon.Object.RotateLocalTo(
            Quaternion.CreateFromAxisAngle(Vector3.UnitZ, iconAngle * MathF.PI / 180), expandCollapseTransitionTime);
    }

    void SetHeight(float height) => this.Area.Resize(new(this.Area.Size.X, height));
}
