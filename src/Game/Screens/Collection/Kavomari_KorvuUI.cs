using Korvu.Game.Cards.Faces;
using Korvu.Game.Creatures.Portraits;
using Korvu.Records.Content;
using SkiaSharp;

namespace Korvu.Game.Screens.Collection;

/// <summary>
/// A room in the house where the player's creatures live. It has a creature, is empty, or is still locked.
/// </summary>
public sealed class Kavomari_KorvuUI : Component
{
    public static readonly Vector2 Size = new(314, 322);

    SimpleKorvuItem? m_korvuItem;
    Action<SimpleKorvuItem>? m_onKorvuSelectedAction;
    Painting wall = null!, namePlate = null!;
    KorvuPicture? portrait;
    UILocLabelTextMesh m_name = null!;
    Button m_addKorvuButton = null!;
    SceneObject m_lockedState = null!;

    /// <summary>Animated creatures appear between the back and the front of their room.</summary>
    internal static Kavomari_KorvuUI AddTo(SceneObject back, SceneObject front) => front.Add<Kavomari_KorvuUI>(room =>
    {
        room.wall = back.AddPainting(new Wall("#E8C9A0", "paw-print", HasWindow: false));
        room.wall.Area.Fill(0, 34);
        room.wall.Object.Add<Button>(button => button.OnClick += room.OnSelectKorvuButtonPressed);
        room.m_addKorvuButton = front.AddIconButton("health-normal", Tone.Green, room.OnAddKorvuButtonPressed);
        room.m_addKorvuButton.Area.Place(new(0.5f), new(0, 16), new(112, 126), new(0.5f));
        room.m_lockedState = front.AddIcon("padlock").Object;
        RectTransform.Of(room.m_lockedState).Place(new(0.5f), new(0, 16), new(110, 110), new(0.5f));
        room.namePlate = front.AddPainting(new NamePlate(KorvuRarityEnum.Common, 0));
        room.namePlate.IsRaycastTarget = false;
        room.namePlate.Area.FillPart(Vector2.Zero, new(1, 0), 8, 6, 8, -74);
        room.m_name = room.namePlate.Object.AddText("", TextStyle.Caption with { Size = 40 });
        room.m_name.Area.Fill(70, 2, 58, 4);
    });

    /// <param name="hasPortrait">Whether the room shows a still portrait instead of an animated creature.</param>
    public void Refresh(SimpleKorvuItem? korvuItem, bool isLocked,
        Action<SimpleKorvuItem> onKorvuSelectedAction, bool hasPortrait)
    {
        SetShown(true);
        var isOtherCreature = m_korvuItem?.korvuID != korvuItem?.korvuID;
        (m_korvuItem, m_onKorvuSelectedAction) = (korvuItem, onKorvuSelectedAction);
        m_addKorvuButton.Object.SetActive(korvuItem is null && !isLocked);
        m_addKorvuButton.IsInteractable = KorvuService.instance.IsKorvuRecruitmentAvailable();
        m_lockedState.SetActive(korvuItem is null && isLocked);
        namePlate.Object.SetActive(korvuItem is not null);
        if (isOtherCreature)
            portrait.NullIfDestroyed()?.Object.Destroy();
        if (korvuItem is null)
        {
            wall.Artwork = new Wall(isLocked ? "#6E5A66" : "#B9A8A0", "paw-print", HasWindow: false);
            return;
        }
        var furCardSetId = KorvuService.instance.GetCardSetIDFromTrait(korvuItem.localData.fur);
        var look = GameTables.Shipped.CardSetLooks[furCardSetId];
        wall.Artwork = new Wall(look.GlowColor, look.Motif, HasWindow: true);
        namePlate.Artwork = new NamePlate(korvuItem.localData.rarity, korvuItem.disciplineID);
        m_name.SetTextDirectly(korvuItem.name);
        if (!isOtherCreature || !hasPortrait)
            return;
        portrait = wall.Object.AddKorvu(korvuItem.localData, Pose.Relaxed);
        portrait.Area.Fill(14, 34, 14, 10);
    }

    public void Hide() => SetShown(false);

    public void OnSelectKorvuButtonPressed()
    {
        if (m_korvuItem is not null)
            m_onKorvuSelectedAction?.Invoke(m_korvuItem);
    }

    public void OnAddKorvuButtonPressed() => Kavomari_CreateButton.AskToCreateKorvu();

    void SetShown(bool isShown)
    {
        Object.SetActive(isShown);
        wall.Object.SetActive(isShown);
    }

    /// <summary>The wallpaper, the window and the floor of a room.</summary>
    sealed record Wall(string HexColor, string Motif, bool HasWindow) : Artwork
    {
        public override Vector4 Overhang => new(8);

        public override void Paint(SKCanvas canvas, SKRect area)
        {
            var color = Skia.Hex(HexColor).Mix(SKColors.White, 0.25f);
            using var room = Skia.RoundRect(area, 16);
            canvas.Stroke(room, Skia.Ink, 12);
            canvas.Fill(room, color.Darken(0.12f), color);
            using (new SKAutoCanvasRestore(canvas))
            {
                canvas.ClipPath(room, antialias: true);
                for (var i = 0; i < 20; i++)
                    canvas.DrawIcon(Motif,
                        new(area.Left + 30 + i % 5 * 68, area.Top + 30 + i / 5 * 58 + i % 2 * 28), 34,
                        color.Darken(0.3f).WithOpacity(0.22f), 10);
                if (HasWindow)
                    PaintWindow(canvas, area.Right - 56, area.Top + 58, 36);
                using var floor =
                    Skia.RoundRect(SKRect.Create(area.Left - 10, area.Bottom - 76, area.Width + 20, 90), 0);
                canvas.DrawPlanks(floor, Skia.Hex("#D29A5C"), 30, upright: false, outlineWidth: 4);
            }
            canvas.DrawInnerShadow(room, 22, 0.5f);
        }

        static void PaintWindow(SKCanvas canvas, float x, float y, float radius)
        {
            using var pane = Skia.RoundRect(SKRect.Create(x - radius, y - radius, 2 * radius, 2 * radius), radius);
            canvas.Stroke(pane, Skia.Ink, 22);
            canvas.Fill(pane, Skia.Hex("#7FD4F2"), Skia.Hex("#D9F6FF"));
            canvas.Save();
            canvas.ClipPath(pane, antialias: true);
            using var hill =
                Skia.RoundRect(SKRect.Create(x - radius * 1.6f, y + radius * 0.3f, radius * 2.6f, radius * 2), radius);
            canvas.Fill(hill, Skia.Hex("#6CC46A"), Skia.Hex("#4A9E55"));
            canvas.Restore();
            using var bars = Skia.Path(path =>
            {
                path.MoveTo(x - radius, y);
                path.LineTo(x + radius, y);
                path.MoveTo(x, y - radius);
                path.LineTo(x, y + radius);
            });
            var wood = Skia.Hex("#E08A3C");
            canvas.Stroke(bars, wood, 6);
            canvas.Stroke(pane, wood, 11);
        }
    }

    /// <summary>The name plate at the lower edge of a room, with the creature's discipline and rarity.</summary>
    sealed record NamePlate(KorvuRarityEnum Rarity, int Discipline) : Artwork
    {
        public override Vector4 Overhang => new(14, 20, 14, 14);

        public override void Paint(SKCanvas canvas, SKRect area)
        {
            canvas.DrawThickWood(area, 22, Palette.Oak.ToSkia(), 6, shadowSize: 10, outlineWidth: 5);
            if (GameTables.Shipped.CardSetLooks.TryGetValue(Discipline, out var look))
                Emblems.PaintBadge(canvas, new(area.Left + 32, area.MidY), 36, look.Motif,
                    Skia.Hex(look.FrameColor), isGold: true);
            Emblems.PaintGem(canvas, new(area.Right - 28, area.MidY), (CardRarityEnum)Rarity, 20);
        }
    }
}
