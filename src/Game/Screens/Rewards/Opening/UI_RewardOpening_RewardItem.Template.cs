/*
 * Builds the object tree that the kinds of reward share and offers helpers for their glows and
 * particles. CreateTemplate makes a card part that holds the light, the back and the face, stores
 * them in the item's fields and then lets addFront build the face. The order in which the parts
 * are added matters, because later siblings are drawn over earlier ones.
 */
using Korvu.Engine.Effects;
using Korvu.Game.Cards.Faces;
using SkiaSharp;

namespace Korvu.Game.Screens.Rewards.Opening;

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
                item.childTransform = AddPart(root, "Card");
                item.highlightParent = AddPart(item.childTransform, "Light");
                item.rewardBack = AddPart(item.childTransform, "Back");
                item.rewardBack.Add<RawImage>(
                    static back => (back.Material, back.IsRaycastTarget) = (CardBacks.Material(id: 0), false));
                item.reward = AddPart(item.childTransform, "Face");
                // Runs last, because addFront may use the parts set above, such as
                // highlightParent.
                addFront(item, item.reward);
            });
        });

    protected static SceneObject AddGlow(SceneObject parent, CardRarityEnum rarity) =>
        AddGlow(parent, Emblems.GetRarityColor(rarity), hasRays: rarity >= CardRarityEnum.Epic);

    protected static SceneObject AddGlow(SceneObject parent, SKColor color, bool hasRays)
    {
        var glow = parent.AddPainting(new CardGlow(color, hasRays), "Glow");
        // Lets taps pass through the glow, which reaches well beyond the card.
        glow.IsRaycastTarget = false;
        glow.Area.Fill();
        return glow.Object;
    }

    /// <summary>The particles burst out when the returned object is activated.</summary>
    protected static SceneObject AddParticles(SceneObject parent, Color color, int count)
    {
        var particles = AddPart(parent, "Foil");
        // Deactivated before the system is added, so that the burst at time 0 waits until the
        // object is activated.
        particles.SetActive(false);
        // The first place among the siblings puts the particles behind the parts that the parent
        // already has.
        particles.SiblingIndex = 0;
        particles.Add<ParticleSystem>(system =>
        {
            (system.Bursts, system.Lifetime, system.Size, system.Speed, system.Drag) =
                ([new(Time: 0, count)], (0.6f, 1.4f), (16, 38), (500, 1300), 2.2f);
            (system.EmissionShape, system.Acceleration, system.Spin, system.Angle) =
                (EmissionShapes.Fan(radius: 90), new(0, -500, 0), (-300, 300), (0, 360));
            (system.Pictures, system.Colors) = ([ParticlePictures.Star, ParticlePictures.Dot],
                [color, Color.Lerp(color, Color.White, 0.6f), Color.Parse("#FFE27A")]);
        });
        return particles;
    }

    protected static SceneObject AddPart(SceneObject parent, string name)
    {
        var area = parent.AddArea(name);
        area.Fill();
        return area.Object;
    }

    sealed record CardGlow(SKColor Color, bool HasRays) : Artwork
    {
        /// <summary>
        /// The rays reach 352 from the centre and the card is 330 wide, so they pass its sides by
        /// 352 - 165 = 187.
        /// </summary>
        public override Vector4 Overhang => new(190);

        public override void Paint(SKCanvas canvas, SKRect area)
        {
            if (HasRays)
                canvas.DrawRays(area.MidX, area.MidY, radius: 352, Color.Lighten(0.4f),
                    rayCount: 18, strength: 0.9f, endStrength: 0);
            using var outline = Skia.RoundRect(SKRect.Inflate(area, -8, -8), radius: 26);
            // The wide, soft stroke goes first and the narrow, lighter one over it, which gives a
            // bright rim that fades into the colour.
            canvas.StrokeBlurred(outline, Color.WithOpacity(0.85f), width: 60, blurSigma: 26);
            canvas.StrokeBlurred(outline, Color.Lighten(0.7f), width: 22, blurSigma: 6);
        }
    }
}
