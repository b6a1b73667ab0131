using Korvu.Engine.Text;
using Korvu.Game;
using Korvu.Game.Cards.Faces;
using SkiaSharp;

namespace Korvu.Cards;

public static class CardTemplates
{
    public const string ReadyGlowColor = "#62F03C", AttackerGlowColor = "#FFE07A",
        PossibleTargetGlowColor = "#FF7A30", ChosenTargetGlowColor = "#FF1A08";

    static readonly Sprite CardGlow =
        PaintGlow(DetailedFaceLayout.Width, DetailedFaceLayout.Height,
            path => path.AddRoundRect(new SKRoundRect(DetailedFaceLayout.CardArea, 30)));
    static readonly Sprite TooExpensiveShade = new(DetailedFaceLayout.Width, DetailedFaceLayout.Height, canvas =>
    {
        using var shape =
            Skia.Path(builder =>
                builder.AddRoundRect(new SKRoundRect(SKRect.Inflate(DetailedFaceLayout.CardArea, 4, 4), 32)));
        canvas.Fill(shape, Skia.Ink.WithOpacity(0.32f));
    });

    /// <summary>
    /// The numbers are larger on the <see cref="CompactFace"/>, which a card in the hand shows until it is enlarged.
    /// </summary>
    public const float CompactFaceNumberScale = 1.25f;

    internal static float GetXOnHandCanvas(float compactFaceX) =>
        DetailedFaceLayout.Width / 2
        + (compactFaceX - CompactFace.Width / 2) * DetailedFaceLayout.CardArea.Width / CompactFace.Width;

    /// <summary>A card in a hand, one world unit wide.</summary>
    public static Template Hand(CardQuality quality = CardQuality.Medium) => new("Hand Card", root =>
    {
        var canvas = AddCanvas(root, DetailedFaceLayout.Width, DetailedFaceLayout.Height);
        var highlight = AddImage(canvas.Object, "Highlight", CardGlow);
        highlight.Object.SetActive(false);
        var front = AddFullSizeChild(canvas.Object, "Front", active: false);
        var (face, portrait) = AddFaceAndPortrait(front);
        var compactFace = new SceneObject("Compact Face", front)
            .Add<RawImage>(image => (image.IsRaycastTarget, image.Enabled) = (false, false));
        compactFace.RectTransform.Place(new(0.5f), default,
            new((CompactFace.Width + 2 * CompactFace.Margin) * DetailedFaceLayout.CardArea.Width / CompactFace.Width,
                (CompactFace.Height + 2 * CompactFace.Margin)
                    * DetailedFaceLayout.CardArea.Height / CompactFace.Height));
        var numbers = AddCostAttackAndLife(front);
        var tooExpensive = AddImage(front, "Too Expensive", TooExpensiveShade);
        tooExpensive.Object.SetActive(false);
        var back = AddFullSizeChild(canvas.Object, "Back", active: false);
        var backImage = back.Add<RawImage>(image => image.IsRaycastTarget = false);
        root.Add<CardRenderHand>(view =>
        {
            (view.quality, view.Canvas, view.front, view.compactFace) = (quality, canvas, front, compactFace);
            view.images =
                canvas.Object.Add<CardImages>(images => (images.Face, images.Portrait) = (face, portrait));
            (view.costText, view.attackText, view.healthText) = (numbers[0], numbers[1], numbers[2]);
            (view.highlight, view.manaDisabled, view.back, view.cardBackMesh) =
                (highlight.Object, tooExpensive.Object, back, backImage);
        });
    });

    /// <summary>A fighter on the board, one world unit wide.</summary>
    public static Template Board(CardQuality quality = CardQuality.Medium) => new("Board Card", root =>
    {
        var canvas = AddCanvas(root, BoardFaceLayout.Width, BoardFaceLayout.Height);
        var glows = new[] { ReadyGlowColor, AttackerGlowColor, PossibleTargetGlowColor,
            ChosenTargetGlowColor }.Select(color => AddFullSizeChild(canvas.Object, "Glow", active: false)
                .Add<RawImage>(image => (image.IsRaycastTarget, image.Color) = (false, Color.Parse(color)))).ToArray();
        var front = AddFullSizeChild(canvas.Object, "Front", active: false);
        var face = AddFullSizeChild(front, "Face", active: true).Add<RawImage>(image => image.IsRaycastTarget = false);
        foreach (var image in glows.Append(face))
            image.RectTransform.Fill(-BoardFaceLayout.OuterMargin, -BoardFaceLayout.OuterMargin,
                -BoardFaceLayout.OuterMargin, -BoardFaceLayout.OuterMargin);
        root.Add<CardRenderBoard>(view =>
        {
            (view.quality, view.renderType, view.Canvas, view.front, view.Glows) =
                (quality, RenderType.Board, canvas, front, glows);
            (view.highlightBoard, view.AttackerGlow, view.PossibleTargetGlow, view.ChosenTargetGlow) =
                (glows[0].Object, glows[1].Object, glows[2].Object, glows[3].Object);
            view.Object.Add<BreathingAnimation>(breathing =>
                breathing.StretchedParts = [front, .. glows.Select(glow => glow.Object)]);
            view.images = canvas.Object.Add<CardImages>(images => images.Face = face);
            var numberGroup = AddFullSizeChild(front, "Numbers", active: true);
            view.NumbersCanvas =
                numberGroup.Add<Canvas>(numberCanvas =>
                    (numberCanvas.Enabled, numberCanvas.ReceivesPointer) = (false, false));
            view.keywordBadges = RectTransform.Of(new SceneObject("Badges", numberGroup))
                .Place(new(0.5f, 1), new(0, -BoardFaceLayout.StatsCenterFromTop), default, new(0.5f));
            (view.attackIcon, view.healthIcon, view.triggerIcon) =
                (AddBadge(Badges.Attack(isGold: false)), AddBadge(Badges.Life(isGold: false)),
                    AddBadge(Badges.Trigger("")));
            (view.attackText, view.healthText) = (AddNumber(numberGroup), AddNumber(numberGroup));
            foreach (var part in new Graphic[] { view.attackIcon, view.healthIcon, view.triggerIcon,
                view.attackText, view.healthText })
                part.RectTransform.Place(new(0.5f, 1), new(0, -BoardFaceLayout.StatsCenterFromTop),
                    part.RectTransform.SizeDelta, new(0.5f));
            (view.attackOffset, view.attackInit, view.lifeOffset, view.lifeInit) = (-0.205f, -0.17f, 0.205f, 0.17f);
            view.triggerIcon.RectTransform.AnchoredPosition = new(0, 18 - BoardFaceLayout.StatsCenterFromTop);
            view.UpdateTriggers([]);
            view.StatChangeCanvas = AddCanvas(root, BoardFaceLayout.Width, BoardFaceLayout.Height);
            view.statChangeController = AddStatChangeController(view.StatChangeCanvas.Object);

            Image AddBadge(Sprite sprite) => AddImage(numberGroup, "Badge", sprite);
        });
    });

    /// <summary>A card in a menu, which scales itself to the width of its rectangle.</summary>
    public static Template MenuCard(CardQuality quality = CardQuality.Medium, bool fadeIn = true) =>
        new("Menu Card", root =>
        {
            RectTransform.Of(root).SizeDelta = new(DetailedFaceLayout.Width, DetailedFaceLayout.Height);
            var content = new SceneObject("Content", root, active: false) { Layer = Layers.UI };
            RectTransform.Of(content)
                .Place(new(0.5f), default, new(DetailedFaceLayout.Width, DetailedFaceLayout.Height));
            var group = content.Add<CanvasGroup>();
            var highlight = AddImage(content, "Highlight", CardGlow);
            highlight.Object.SetActive(false);
            var (face, portrait) = AddFaceAndPortrait(content);
            var numbers = AddCostAttackAndLife(content).ConvertAll(number => number.Object.Add<UILocLabelTextMesh>());
            root.Add<CardRenderUI>(view =>
            {
                (view.cardQuality, view.fadeIn, view.highlight, view.content, view.contentCanvasGroup) =
                    (quality, fadeIn, highlight.Object, content, group);
                view.images =
                    root.Add<CardImages>(images => (images.Face, images.Portrait) = (face, portrait));
                (view.costText, view.attackText, view.healthText) = (numbers[0], numbers[1], numbers[2]);
            });
        });

    static Canvas AddCanvas(SceneObject root, float width, float height)
    {
        var canvasObject = new SceneObject("Canvas", root) { LocalScale = new(1 / width) };
        var canvas = canvasObject.Add<Canvas>(canvas =>
            (canvas.Mode, canvas.ReceivesPointer) = (CanvasMode.World, false));
        canvas.RectTransform.SizeDelta = new(width, height);
        return canvas;
    }

    static SceneObject AddFullSizeChild(SceneObject parent, string name, bool active)
    {
        var child = new SceneObject(name, parent, active) { Layer = parent.Layer };
        RectTransform.Of(child).Fill();
        return child;
    }

    static (RawImage Face, RawImage Portrait) AddFaceAndPortrait(SceneObject parent)
    {
        var face = AddFullSizeChild(parent, "Face", active: true)
            .Add<RawImage>(image => image.IsRaycastTarget = false);
        var portrait = new SceneObject("Portrait", parent) { Layer = parent.Layer }
            .Add<RawImage>(image => image.IsRaycastTarget = false);
        var area = DetailedFaceLayout.PortraitArea;
        portrait.RectTransform.Place(new(0, 1), new(area.Left, -area.Top), new(area.Width, area.Height));
        return (face, portrait);
    }

    static Image AddImage(SceneObject parent, string name, Sprite sprite)
    {
        var image = new SceneObject(name, parent) { Layer = parent.Layer }.Add<Image>(image =>
            (image.Sprite, image.IsRaycastTarget) = (sprite, false));
        image.RectTransform.Place(new(0.5f), default, sprite.Size);
        return image;
    }

    static List<TextMesh> AddCostAttackAndLife(SceneObject parent) =>
        new List<SKPoint> { DetailedFaceLayout.CostPosition, DetailedFaceLayout.AttackPosition,
            DetailedFaceLayout.LifePosition }
            .ConvertAll(position =>
        {
            var number = AddNumber(parent);
            number.RectTransform.Place(new(0, 1), new(position.X, -position.Y),
                number.RectTransform.SizeDelta, new(0.5f));
            return number;
        });

    static TextMesh AddNumber(SceneObject parent)
    {
        var number = new SceneObject("Number", parent) { Layer = parent.Layer }.Add<TextMesh>(number =>
            (number.FontSize, number.SmallestFontSize, number.Font, number.Material, number.WordWrap) =
                (68, 30, Font.ExtraBold, TextMaterial.Stroked, false));
        number.RectTransform.SizeDelta = new(92);
        return number;
    }

    static BoardStatChangeController AddStatChangeController(SceneObject parent)
    {
        var (damagedGroup, damagedText) = AddHiddenBadge("Damage", Badges.Damage);
        var (healedGroup, healedText) = AddHiddenBadge("Healing", Badges.Healing);
        return parent.Add<BoardStatChangeController>(controller =>
        {
            (controller.damagedGroup, controller.damagedText) = (damagedGroup, damagedText);
            (controller.healedGroup, controller.healedText) = (healedGroup, healedText);
        });

        (SceneObject Badge, TextMesh Text) AddHiddenBadge(string name, Sprite sprite)
        {
            var image = AddImage(parent, name, sprite);
            image.Object.SetActive(false);
            var text = AddNumber(image.Object);
            text.RectTransform.Fill();
            text.FontSize = 96;
            return (image.Object, text);
        }
    }

    static Sprite PaintGlow(float width, float height, Action<SKPathBuilder> buildShape)
    {
        const float margin = 40;
        return new Sprite(width + 2 * margin, height + 2 * margin, canvas =>
        {
            canvas.Translate(margin, margin);
            using var path = Skia.Path(buildShape);
            PaintBlurredShape(strokeWidth: 34, blur: 13, new(120, 255, 110, 230));
            PaintBlurredShape(strokeWidth: 16, blur: 4, new(232, 255, 190));

            void PaintBlurredShape(float strokeWidth, float blur, SKColor color)
            {
                using var paint = new SKPaint
                {
                    IsAntialias = true, Color = color, Style = SKPaintStyle.StrokeAndFill,
                    StrokeWidth = strokeWidth, StrokeJoin = SKStrokeJoin.Round,
                    MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, blur),
                };
                canvas.DrawPath(path, paint);
            }
        });
    }
}
