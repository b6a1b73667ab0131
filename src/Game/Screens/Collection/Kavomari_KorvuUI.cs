/*
 * Draws one room, which is occupied, free with a button for adding a Korvu, or locked. AddTo
 * spreads its parts over two parents, and Refresh must then supply the Korvu and the callback.
 * Refresh picks the state, repaints the background and name plate and replaces the portrait if
 * needed. A click on the background passes the stored Korvu to the callback. The two nested
 * artworks paint wall and name plate from their record parameters.
 */
using Korvu.Game.Cards.Faces;
using Korvu.Game.Creatures.Portraits;
using Korvu.Records.Content;
using SkiaSharp;

namespace Korvu.Game.Screens.Collection;

/// <summary>A room of the house where the player's Korvu live.</summary>
public sealed class Kavomari_KorvuUI : Component
{
    public static readonly Vector2 Size = new(314, 322);

    SimpleKorvuItem? m_korvuItem;
    Action<SimpleKorvuItem>? m_onKorvuSelectedAction;
    ArtworkImage background = null!, namePlate = null!;
    KorvuPicture? portrait;
    UILocLabelTextMesh m_name = null!;
    Button m_addKorvuButton = null!;
    SceneObject m_lockedState = null!;

    /// <summary>
    /// Adds the background to <paramref name="back"/> and everything else to <paramref name="front"/>, so that
    /// <see cref="Kavomari_KorvuUIRow"/> can show animated Korvu between them.
    /// </summary>
    internal static Kavomari_KorvuUI AddTo(SceneObject back, SceneObject front) => front.Add<Kavomari_KorvuUI>(room =>
    {
        room.background = back.AddPainting(new RoomBackground("#E8C9A0", "paw-print", HasWindow: false));
        room.background.Area.Fill(left: 0, bottom: 34);
        room.background.Object.Add<Button>(button => button.OnClick += room.OnSelectKorvuButtonPressed);
        room.m_addKorvuButton = front.AddIconButton("health-normal", Tone.Green, room.OnAddKorvuButtonPressed);
        room.m_addKorvuButton.Area.Place(anchor: new(0.5f), position: new(0, 16), size: new(112, 126));
        room.m_lockedState = front.AddIcon("padlock").Object;
        RectTransform.Of(room.m_lockedState).Place(anchor: new(0.5f), position: new(0, 16), size: new(110, 110));
        room.namePlate = front.AddPainting(new NamePlate(KorvuRarityEnum.Common, DisciplineId: 0));
        // Lets clicks on the plate reach the background behind it, which carries the button that
        // selects the Korvu.
        room.namePlate.IsRaycastTarget = false;
        room.namePlate.Area.SetAnchorsAndMargins(Vector2.Zero, new(1, 0), left: 8, bottom: 6, right: 8, top: -74);
        room.m_name = room.namePlate.Object.AddText("", TextStyle.Caption with { Size = 40 });
        room.m_name.Area.Fill(left: 70, bottom: 2, right: 58, top: 4);
    });

    /// <summary>
    /// A null korvuItem means an empty room. With showsPortrait false the room adds no portrait of
    /// its own, which leaves space for an animated one.
    /// </summary>
    public void Refresh(SimpleKorvuItem? korvuItem, bool isLocked,
        Action<SimpleKorvuItem> onKorvuSelectedAction, bool showsPortrait)
    {
        SetShown(true);
        // Must be worked out before the next line overwrites m_korvuItem. It compares ids, so a
        // new item object for the same Korvu counts as unchanged, as does an empty room that stays
        // empty.
        var hasKorvuChanged = m_korvuItem?.korvuID != korvuItem?.korvuID;
        (m_korvuItem, m_onKorvuSelectedAction) = (korvuItem, onKorvuSelectedAction);
        // The add button and the padlock exclude each other. An occupied room shows neither, even
        // when isLocked is true.
        m_addKorvuButton.Object.SetActive(korvuItem is null && !isLocked);
        m_addKorvuButton.IsInteractable = KorvuService.instance.IsKorvuRecruitmentAvailable();
        m_lockedState.SetActive(korvuItem is null && isLocked);
        namePlate.Object.SetActive(korvuItem is not null);
        if (hasKorvuChanged)
            portrait.NullIfDestroyed()?.Object.Destroy();
        if (korvuItem is null)
        {
            background.Artwork = new RoomBackground(isLocked ? "#6E5A66" : "#B9A8A0", "paw-print", HasWindow: false);
            return;
        }
        // The room has the colour and icon of the card set that the Korvu's fur belongs to.
        var furCardSetId = KorvuService.instance.GetCardSetIDFromTrait(korvuItem.localData.fur);
        var look = GameTables.Shipped.CardSetLooks[furCardSetId];
        background.Artwork = new RoomBackground(look.GlowColor, look.Icon, HasWindow: true);
        namePlate.Artwork = new NamePlate(korvuItem.localData.rarity, korvuItem.disciplineID);
        m_name.SetTextDirectly(korvuItem.name);
        // The same Korvu keeps its portrait, while the name and artwork above are updated in any
        // case, for example after a renaming.
        if (!hasKorvuChanged || !showsPortrait)
            return;
        portrait = background.Object.AddKorvu(korvuItem.localData, Pose.Relaxed);
        portrait.Area.Fill(left: 14, bottom: 34, right: 14, top: 10);
    }

    public void Hide() => SetShown(false);

    public void OnSelectKorvuButtonPressed()
    {
        // The background of an empty room can still be clicked, but has nothing to select.
        if (m_korvuItem is not null)
            m_onKorvuSelectedAction?.Invoke(m_korvuItem);
    }

    public void OnAddKorvuButtonPressed() => Kavomari_CreateButton.AskToCreateKorvu();

    /// <summary>
    /// The background hangs under another parent than this component, so hiding Object alone would
    /// leave the wall visible.
    /// </summary>
    void SetShown(bool isShown)
    {
        Object.SetActive(isShown);
        background.Object.SetActive(isShown);
    }

    sealed record RoomBackground(string HexColor, string Motif, bool HasWindow) : Artwork
    {
        public override Vector4 Overhang => new(8);

        public override void Paint(SKCanvas canvas, SKRect area)
        {
            var wallColor = Skia.Hex(HexColor).Mix(SKColors.White, 0.25f);
            using var roomShape = Skia.RoundRect(area, radius: 16);
            canvas.Stroke(roomShape, Skia.Ink, width: 12);
            canvas.FillWithGradient(roomShape, wallColor.Darken(0.12f), wallColor);
            // The clip keeps icons, window and floor inside the rounded walls. Leaving the block
            // lifts it before the inner shadow is drawn.
            using (new SKAutoCanvasRestore(canvas))
            {
                canvas.ClipPath(roomShape, antialias: true);
                // Four rows of five icons, with each odd i 28 lower. Icon 7 is in column 2 of row
                // 1, at 30 + 136 = 166 from the left and 30 + 58 + 28 = 116 from the top. As rows
                // have five icons, the lowered columns alternate.
                for (var i = 0; i < 20; i++)
                    canvas.DrawIcon(Motif,
                        new(area.Left + 30 + i % 5 * 68, area.Top + 30 + i / 5 * 58 + i % 2 * 28), size: 34,
                        wallColor.Darken(0.3f).WithOpacity(0.22f), degrees: 10);
                if (HasWindow)
                    PaintWindow(canvas, area.Right - 56, area.Top + 58, radius: 36);
                // Reaches 10 beyond both sides and 14 below the room (90 - 76), so that the clip
                // cuts off the floor's outer edges.
                using var floor =
                    Skia.RoundRect(SKRect.Create(area.Left - 10, area.Bottom - 76, area.Width + 20, 90), radius: 0);
                canvas.DrawPlanks(floor, Skia.Hex("#D29A5C"), plankWidth: 30, upright: false, outlineWidth: 4);
            }
            canvas.DrawInnerShadow(roomShape, width: 22, strength: 0.5f);
        }

        static void PaintWindow(SKCanvas canvas, float x, float y, float radius)
        {
            using var pane = Skia.RoundRect(SKRect.Create(x - radius, y - radius, 2 * radius, 2 * radius), radius);
            // The gradient covers the inner half of this wide stroke and the narrower wooden frame
            // part of the rest, which leaves a dark rim around the window.
            canvas.Stroke(pane, Skia.Ink, width: 22);
            canvas.FillWithGradient(pane, Skia.Hex("#7FD4F2"), Skia.Hex("#D9F6FF"));
            canvas.Save();
            canvas.ClipPath(pane, antialias: true);
            // Runs from 1.6 radii left of the centre to the right edge of the pane, with its top
            // 0.3 radii below the middle. The clip trims it to the round pane.
            using var hill =
                Skia.RoundRect(SKRect.Create(x - radius * 1.6f, y + radius * 0.3f, radius * 2.6f, radius * 2), radius);
            canvas.FillWithGradient(hill, Skia.Hex("#6CC46A"), Skia.Hex("#4A9E55"));
            // Ends the clip before the frame is drawn, as its stroke extends beyond the pane.
            canvas.Restore();
            using var bars = Skia.Path(path =>
            {
                path.MoveTo(x - radius, y);
                path.LineTo(x + radius, y);
                path.MoveTo(x, y - radius);
                path.LineTo(x, y + radius);
            });
            var woodColor = Skia.Hex("#E08A3C");
            canvas.Stroke(bars, woodColor, width: 6);
            // Drawn after the bars, so that the frame covers their ends.
            canvas.Stroke(pane, woodColor, width: 11);
        }
    }

    /// <summary>
    /// A DisciplineId without an entry in CardSetLooks gives a plate without a badge.
    /// </summary>
    sealed record NamePlate(KorvuRarityEnum Rarity, int DisciplineId) : Artwork
    {
        /// <summary>
        /// The badge needs room outside the plate: its centre is 32 from the left edge but its
        /// radius is 36, so it sticks out by 4.
        /// </summary>
        public override Vector4 Overhang => new(14, 20, 14, 14);

        public override void Paint(SKCanvas canvas, SKRect area)
        {
            canvas.DrawThickWood(area, radius: 22, Palette.Oak.ToSkia(), edgeHeight: 6, shadowSize: 10,
                outlineWidth: 5);
            // Each discipline has a card set with the same id.
            if (GameTables.Shipped.CardSetLooks.TryGetValue(DisciplineId, out var look))
                Emblems.PaintBadge(canvas, new(area.Left + 32, area.MidY), radius: 36, look.Icon,
                    Skia.Hex(look.FrameColor), isGold: true);
            // The cast keeps the number, so KorvuRarityEnum and CardRarityEnum must number their
            // rarities alike.
            Emblems.PaintGem(canvas, new(area.Right - 28, area.MidY), (CardRarityEnum)Rarity, radius: 20);
        }
    }
}
