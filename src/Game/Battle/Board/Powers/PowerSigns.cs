/*
 * Decorates the use of a power with pictures and particles, without touching the state of the
 * game. Show looks the power up in Looks, puts its icon on a coloured medal beside the hero and
 * then runs the additional effect, if there is one. The effects are built from a few helpers:
 * ShowAround for bursts at a place, Send for objects in flight and Rope for the lasso. Nothing is
 * returned to wait for, so each helper arranges for its own objects to be destroyed.
 */
using Korvu.Engine.Effects;
using Korvu.Engine.Tweens;
using Korvu.FX;
using static Korvu.FX.FXLayers;
using static Korvu.FX.FXPictures;

namespace Korvu;

/// <summary>
/// Additional effects that distinguish the powers: a symbol above the hero, and objects that fly around the hero or to
/// the targets.
/// </summary>
static class PowerSigns
{
    /// <summary>
    /// SignTime is in seconds; the sign is kept for 0.1 s longer and a burst for twice as long, 2.2
    /// s. Hop is the height of the arcs, measured along Z.
    /// </summary>
    const float SignTime = 1.1f, Hop = 1.3f;

    sealed record PowerUse(PlayerInfo Player, SceneObject Hero, SceneObject Target);

    /// <summary>
    /// Medal is the colour of the disc behind the icon. Where Show is null, the sign is all that
    /// this class adds to the power.
    /// </summary>
    static readonly Dictionary<KorvPower, (string Medal, Action<PowerUse>? Show)> Looks = new()
    {
        [KorvPower.DimensionalShift] = ("#B08AFF", null),
        [KorvPower.SmokeBomb] = ("#C0B4DC", null),
        [KorvPower.UnleashHell] = ("#E07AFF", null),
        [KorvPower.AncientInstincts] =
            ("#FF9A48", cast => ShowAround(cast.Hero, Shockwave(4.6f, "#F0782E", 0.7f, count: 3),
                Sparks(24, 9, 0.2f, ["#FF9A48", "#FFE08A"], 0.5f, 0.3f))),
        [KorvPower.FastDevelopment] =
            ("#8CE05A", cast => ShowAround(cast.Target, Pops(PaintedObject("sprout"), 1.7f, 0.9f, delay: 0.1f),
                Thrown(PaintedObject("leaf"), 8, 4, 0.5f, ["#FFFFFF"], 0.9f, 0.3f))),
        [KorvPower.LickingWounds] =
            ("#FF8AA8", cast => ShowAround(cast.Hero, Rise(Drop, 14, 2.2f, 0.5f, ["#8AD8FF", "#FFFFFF"], 1, 2.4f),
                Rise(PaintedObject("heart"), 6, 1.8f, 0.85f, ["#FFFFFF"], 1.2f, 2.4f, 0.2f))),
        [KorvPower.Coaching] = ("#7AC8FF", Whistle),
        [KorvPower.InsiderTrading] =
            ("#6AD07A", cast => ShowAround(cast.Hero, Rise(PaintedObject("banknote"), 16, -2.6f, 1.05f, ["#FFFFFF"], 1.1f, 2.4f)
                .At(0, 1.2f), Thrown(PaintedObject("coin"), 7, 5, 0.55f, ["#FFFFFF"], 0.9f, 0.2f))),
        [KorvPower.RoughSeas] = ("#5AB4F0", null),
        [KorvPower.SwiftHealing] = ("#FF8A8A", cast => Send(cast.Hero, cast.Target, "first-aid", "#FF8A8A", 0.75f)),
        [KorvPower.RelaxingMoment] =
            ("#9AE0FF", cast => ShowAround(cast.Hero, Pops(PaintedObject("bathtub"), 2.8f, 1).At(0, -0.5f),
                Rise(PaintedObject("bubbles"), 9, 2.2f, 1.1f, ["#FFFFFF"], 1.4f, 2.8f, 0.15f).At(0, 0.6f))),
        [KorvPower.KatanaSlice] = ("#FF7A8A", null),
        [KorvPower.CyberneticBoost] =
            ("#6AF0E0", cast => ShowAround(cast.Hero, Pops(PaintedObject("bolt"), 2.6f, 0.3f, turn: 40),
                Pops(PaintedObject("bolt"), 2.8f, 0.4f, turn: 40, delay: 0.35f),
                Sparks(20, 9, 0.18f, ["#3AD8E0", "#FFFFFF"], 0.5f, 0.4f))),
        [KorvPower.QuickStudy] = ("#B08AFF", cast => Send(cast.Hero, cast.Target, "cap", "#B08AFF", 0.55f)),
        [KorvPower.Lasso] = ("#E8B45A", cast => Rope(cast.Hero, cast.Target)),
        [KorvPower.Slapstick] = ("#FF7AC8", cast => Send(cast.Hero, cast.Target, "jester-hat", "#FF7AC8", 0.55f)),
        [KorvPower.ButlerService] = ("#E8F0FF", cast => Send(cast.Hero, HandOf(cast), "meal", "#E8F0FF", 0.8f)),
        [KorvPower.Fireball] = ("#FF9A3A", null),
        [KorvPower.StandGuard] = ("#FFD36B", cast => Send(cast.Hero, cast.Target, "shield", "#FFD36B", 0.3f)),
        [KorvPower.FrostfireBlast] = ("#8AD8FF", null),
        [KorvPower.LifeOfTheParty] =
            ("#FFE04A", cast =>
                ShowAround(cast.Hero,
                    Thrown(Scrap, 34, 8, 0.34f, ["#FF5A7A", "#FFD84A", "#5AC8FF", "#8CE05A", "#C88AFF"],
                        1.3f, 0.15f), Rise(PaintedObject("balloon"), 4, 2.2f, 1.1f, ["#FFFFFF"], 1.4f, 2.6f))),
    };

    public static void Show(RuntimePower power, PlayerInfo player, SceneObject hero, SceneObject target)
    {
        var (medal, show) = Looks.GetValueOrDefault((KorvPower)power.korvuPowerID, ("#FFC94A", null));
        // Without an icon name there is no sign, but the additional effect is still shown.
        if (power.powerReference.localData?.iconName is { Length: > 0 } icon)
        {
            // There is no space above the opponent's head.
            var sign = new SceneObject("Sign", hero)
            {
                LocalPosition = IsLocal(player) ? new(0, 0.6f, 1.5f)
                : new(-0.8f, 0.6f, -1.3f)
            };
            // The layers shrink from 2.1 over 1.75 to 1.35, so the dark ring frames the medal and
            // the medal frames the icon. The icon's order is raised by one to keep it on top.
            Add(sign, Pops(ParticlePictures.Ring, 2.1f, SignTime, "#2B1B2E"));
            Add(sign, Pops(ParticlePictures.Dot, 1.75f, SignTime, medal));
            Add(sign, Pops(Icon(icon), 1.35f, SignTime).And(picture => picture.Order++));
            sign.Destroy(SignTime + 0.1f);
        }
        show?.Invoke(new(player, hero, target));
    }

    static void ShowAround(SceneObject at, params ReadOnlySpan<Action<ParticleSystem>> layers)
    {
        // The place is not attached to the object, only put one unit above it, so the burst goes
        // on where it began even if the object moves or is destroyed.
        var place = new SceneObject("Strewn") { Position = at.Position + Vector3.UnitY };
        foreach (var layer in layers)
            Add(place, layer);
        place.Destroy(SignTime * 2);
    }

    static void Add(SceneObject place, Action<ParticleSystem> layer) => new SceneObject("Layer", place).Add(layer);

    /// <summary>An object flies in an arc and arrives after this time.</summary>
    static void Send(SceneObject from, SceneObject to, string thing, string color, float seconds)
    {
        if (!to.IsAlive())
            return;
        var gift = new SceneObject("Gift") { Position = from.Position };
        Add(gift, Missile(PaintedObject(thing), 1.2f, "#FFFFFF"));
        Add(gift, Trail(ParticlePictures.Star, 5, 0.4f, [color, "#FFFFFF"], 0.5f, 0));
        var (start, end) = (from.Position + Vector3.UnitY, to.Position + Vector3.UnitY);
        // The sine lifts the path by 0 at both ends and by the full 1.3 halfway; at a quarter of
        // the way it is about 0.92. Both ends were fixed at the start, so a moving target is not
        // followed.
        Tween.Of(gift, seconds, part => gift.Position =
            Vector3.Lerp(start, end, part) + new Vector3(0, 0, Hop * MathF.Sin(part * MathF.PI))).With(Ease.InOutSine)
            .Then(() =>
            {
                // The burst takes its position from the gift, so it has to be made before the gift
                // is destroyed.
                ShowAround(gift, Pops(PaintedObject(thing), 1.6f, 0.45f), Shockwave(2.2f, color, 0.4f));
                gift.Destroy();
            });
    }

    static void Whistle(PowerUse cast)
    {
        ShowAround(cast.Hero, Shockwave(4.4f, "#3A8AE0", 0.7f, count: 3));
        SendToRow(cast, "whistle", "#7AC8FF");
    }

    static void SendToRow(PowerUse cast, string thing, string color)
    {
        // The row is that of the caster, and the objects set off to all its living fighters at the
        // same time.
        foreach (var fighter in cast.Player.BoardCards.OfType<BoardCreature>().Where(fighter => fighter.IsAlive()))
            Send(cast.Hero, fighter.Object, thing, color, 0.5f);
    }

    static SceneObject HandOf(PowerUse cast)
    {
        var screen = GameplayService.gameplayUIManager!;
        return IsLocal(cast.Player) ? screen.playerHandPivot : screen.opponentHandPivot;
    }

    static bool IsLocal(PlayerInfo player) => player == GameplayService.gameState.currentPlayer;

    /// <summary>A rope flies to the target, closes around it and pulls.</summary>
    static void Rope(SceneObject hero, SceneObject target)
    {
        const float throwTime = 0.55f, pullTime = 0.5f;
        if (!target.IsAlive())
            return;
        var rope = new SceneObject("Rope");
        // The order is 61, which draws the rope over things at Orders.Effects and below those at
        // Orders.Air.
        var line = rope.Add<LineRenderer>(made =>
        {
            (made.Width, made.SegmentsPerPoint, made.TextureLength, made.Order, made.FacingDirection) =
                (0.2f, 4, 0.3f, Orders.Effects + 1, Vector3.UnitY);
            made.Material.MainTexture = Twisted;
        });
        var (start, end) = (hero.Position + Vector3.UnitY, target.Position + Vector3.UnitY);
        var noose = new SceneObject("Noose", rope) { Position = start };
        Add(noose, Missile(PaintedObject("lasso"), 1.6f, "#FFFFFF", 540));
        // The sag shrinks as the rope flies out. Halfway it is 0.65, which lifts the tip by 0.325
        // and the middle of the rope by 0.65 more; on arrival it is 0 and the rope is straight.
        Tween.Of(rope, throwTime, part => DrawRope(part, Hop * (1 - part))).With(Ease.OutQuad).Then(() =>
        {
            noose.Destroy();
            ShowAround(target, Pops(ParticlePictures.Ring, 1.7f, pullTime, "#C88A3A"),
                Pops(ParticlePictures.Ring, 1.4f, pullTime, "#F0C070"), Smoke(8, 3, 0.4f, ["#FFF4DC", "#E8D5C0"]));
            // The rope now reaches the target and only trembles. The sine runs through 30 radians,
            // nearly five swings, while the last factor lets them fade from at most 0.16 to
            // nothing.
            Tween.Of(rope, pullTime, part => DrawRope(1, 0.16f * MathF.Sin(part * 30) * (1 - part))).With(Ease.Linear)
                .Then(() => rope.Destroy());
        });

        void DrawRope(float part, float sag)
        {
            var tip = Vector3.Lerp(start, end, part) + new Vector3(0, 0, sag * part);
            line.Set([start, Vector3.Lerp(start, tip, 0.5f) + new Vector3(0, 0, sag), tip]);
            // The noose is destroyed on arrival, but the rope is still drawn during the pull.
            if (noose.IsAlive())
                noose.Position = tip;
        }
    }

    /// <summary>
    /// The tile is painted once and shared by the ropes.
    /// </summary>
    static Texture Twisted { get; } = Texture.Paint("Rope", 32, 32, canvas =>
    {
        canvas.Clear(SkiaSharp.SKColor.Parse("#2B1B2E"));
        using var paint = new SkiaSharp.SKPaint
        {
            IsAntialias = true, Color = SkiaSharp.SKColor.Parse("#F0C070"), StrokeWidth = 11,
        };
        // The stripes repeat every 16 pixels, which divides the width of 32, so the tiles join
        // without a seam. The first and last lie outside the canvas, but their thick strokes reach
        // over its edges.
        foreach (var x in new[] { -16, 0, 16, 32 })
            canvas.DrawLine(x, 26, x + 16, 6, paint);
    }, repeats: true);
}
