using Korvu.Engine.Effects;
using Korvu.Game.Cards.Faces;
using SkiaSharp;

namespace Korvu.Game.Screens.Rewards.Opening;

// The parts that all rewards share, such as the back of the card. The subclasses add the front and the glow.
public abstract partial class UI_RewardOpening_RewardItem
{
    internal static readonly Vector2 Size = new(330, 462);

    protected static Template CreateTemplate<T>(Action<T, SceneObject> addFront)
        where T : UI_RewardOpening_RewardItem, new() => new("Reward", root =>
        {
            root.Layer = Layers.UI;
            var rect = RectTransform.Of(root);
            rect.SizeDelta = Size;
            root.Add<T>(item =>
            {
                item.rect = rect;
                item.childTransform = AddLayer(root, "Card");
                item.highlightParent = AddLayer(item.childTransform, "Light");
                item.rewardBack = AddLayer(item.childTransform, "Back");
                item.rewardBack.Add<RawImage>(
                    static back => (back.Material, back.IsRaycastTarget) = (CardBacks.Material(0), false));
                item.reward = AddLayer(item.childTransform, "Face");
                addFront(item, item.reward);
            });
        });

    protected static SceneObject AddGlow(SceneObject parent, CardRarityEnum rarity) =>
        AddGlow(parent, Emblems.GetRarityColor(rarity), hasRays: rarity >= CardRarityEnum.Epic);

    protected static SceneObject AddGlow(SceneObject parent, SKColor color, bool hasRays)
    {
        var glow = parent.AddPainting(new CardGlow(color, hasRays), "Glow");
        glow.IsRaycastTarget = false;
        glow.Area.Fill();
        return glow.Object;
    }

    /// <summary>Adds particles that fly out from behind the card when they are activated.</summary>
    protected static SceneObject AddParticles(SceneObject parent, Color color, int count)
    {
        var particles = AddLayer(parent, "Foil");
        particles.SetActive(false);
        particles.SiblingIndex = 0;
        particles.Add<ParticleSystem>(burst =>
        {
            (burst.Bursts, burst.Lifetime, burst.Size, burst.Speed, burst.Drag) =
                ([new(0, count)], (0.6f, 1.4f), (16, 38), (500, 1300), 2.2f);
            (burst.Shape, burst.Gravity, burst.Spin, burst.Angle) =
                (ParticleShapes.Fan(radius: 90), new(0, -500, 0), (-300, 300), (0, 360));
            (burst.Pictures, burst.Colors) = ([ParticlePictures.Star, ParticlePictures.Dot],
                [color, Color.Lerp(color, Color.White, 0.6f), Color.Parse("#FFE27A")]);
        });
        return particles;
    }

    protected static SceneObject AddLayer(SceneObject parent, string name)
    {
        var area = parent.AddArea(name);
        area.Fill();
        return area.Object;
    }

    sealed record CardGlow(SKColor Color, bool HasRays) : Artwork
    {
        public override Vector4 Overhang => new(190);

        public override void Paint(SKCanvas canvas, SKRect area)
        {
            if (HasRays)
                canvas.DrawRays(area.MidX, area.MidY, 352, Color.Lighten(0.4f), 18, 0.9f, endStrength: 0);
            using var card = Skia.RoundRect(SKRect.Inflate(area, -8, -8), 26);
            canvas.StrokeBlurred(card, Color.WithOpacity(0.85f), 60, 26);
            canvas.StrokeBlurred(card, Color.Lighten(0.7f), 22, 6);
        }
    }
}
