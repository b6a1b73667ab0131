/*
 * Adds a symbol and, for most powers, flying objects or particles to the animation of a power; the
 * state of the game is only read. Show is the entry: it finds the style by the power's ID, builds
 * the symbol on the hero and then calls the effect of that style with the caster, the hero and the
 * target. ShowAround, ThrowObject and ThrowLasso do the drawing for these effects. They start
 * their work and return at once, and the objects they create are removed by a timer or at the end
 * of a tween.
 */
using Korvu.Engine.Effects;
using Korvu.Engine.Tweens;
using Korvu.FX;
using static Korvu.FX.FXLayers;
using static Korvu.FX.FXPictures;

namespace Korvu;

/// <summary>
/// Effects that accompany the animations of the powers: a symbol beside the hero and, for most powers, objects or
/// sparks that fly around the hero or to the targets.
/// </summary>
static class PowerSymbols
{
    /// <summary>
    /// The first is the lifetime of the symbol's pictures; the symbol itself lasts 1.2 s and an
    /// effect from ShowAround 2.2 s. The second is how far thrown objects and the lasso rise along
    /// Z.
    /// </summary>
    const float SymbolSeconds = 1.1f, ArcHeight = 1.3f;

    /// <summary>
    /// The player is carried along as well as the hero, because some effects need his fighters or
    /// his hand.
    /// </summary>
    sealed record PowerUse(PlayerInfo Player, SceneObject Hero, SceneObject Target);

    /// <summary>
    /// A null effect leaves the power with its symbol only. The colour is for the disc behind the
    /// icon, not for the effect, which names its own colours.
    /// </summary>
    static readonly Dictionary<KorvPower, (string SymbolColor, Action<PowerUse>? ShowEffect)> Styles = new()
    {
        [KorvPower.DimensionalShift] = ("#B08AFF", null),
        [KorvPower.SmokeBomb] = ("#C0B4DC", null),
        [KorvPower.UnleashHell] = ("#E07AFF", null),
        [KorvPower.AncientInstincts] =
            ("#FF9A48", use => ShowAround(use.Hero, Shockwave(4.6f, "#F0782E", 0.7f, count: 3),
                Sparks(24, 9, 0.2f, ["#FF9A48", "#FFE08A"], 0.5f, 0.3f))),
        [KorvPower.FastDevelopment] =
            ("#8CE05A", use => ShowAround(use.Target, PopUp(PaintedObject("sprout"), 1.7f, 0.9f, delay: 0.1f),
                Debris(PaintedObject("leaf"), 8, 4, 0.5f, ["#FFFFFF"], 0.9f, 0.3f))),
        [KorvPower.LickingWounds] =
            ("#FF8AA8", use => ShowAround(use.Hero, Rise(Drop, 14, 2.2f, 0.5f, ["#8AD8FF", "#FFFFFF"], 1, 2.4f),
                Rise(PaintedObject("heart"), 6, 1.8f, 0.85f, ["#FFFFFF"], 1.2f, 2.4f, 0.2f))),
        [KorvPower.Coaching] = ("#7AC8FF", ThrowWhistles),
        [KorvPower.InsiderTrading] =
            ("#6AD07A", use =>
                ShowAround(use.Hero, Rise(PaintedObject("banknote"), 16, -2.6f, 1.05f, ["#FFFFFF"], 1.1f, 2.4f)
                    .At(0, 1.2f), Debris(PaintedObject("coin"), 7, 5, 0.55f, ["#FFFFFF"], 0.9f, 0.2f))),
        [KorvPower.RoughSeas] = ("#5AB4F0", null),
        [KorvPower.SwiftHealing] = ("#FF8A8A", use => ThrowObject(use.Hero, use.Target, "first-aid", "#FF8A8A", 0.75f)),
        [KorvPower.RelaxingMoment] =
            ("#9AE0FF", use => ShowAround(use.Hero, PopUp(PaintedObject("bathtub"), 2.8f, 1).At(0, -0.5f),
                Rise(PaintedObject("bubbles"), 9, 2.2f, 1.1f, ["#FFFFFF"], 1.4f, 2.8f, 0.15f).At(0, 0.6f))),
        [KorvPower.KatanaSlice] = ("#FF7A8A", null),
        [KorvPower.CyberneticBoost] =
            ("#6AF0E0", use => ShowAround(use.Hero, PopUp(PaintedObject("bolt"), 2.6f, 0.3f, maxAngle: 40),
                PopUp(PaintedObject("bolt"), 2.8f, 0.4f, maxAngle: 40, delay: 0.35f),
                Sparks(20, 9, 0.18f, ["#3AD8E0", "#FFFFFF"], 0.5f, 0.4f))),
        [KorvPower.QuickStudy] = ("#B08AFF", use => ThrowObject(use.Hero, use.Target, "cap", "#B08AFF", 0.55f)),
        [KorvPower.Lasso] = ("#E8B45A", use => ThrowLasso(use.Hero, use.Target)),
        [KorvPower.Slapstick] = ("#FF7AC8", use => ThrowObject(use.Hero, use.Target, "jester-hat", "#FF7AC8", 0.55f)),
        [KorvPower.ButlerService] =
            ("#E8F0FF", use => ThrowObject(use.Hero, GetHandPivot(use), "meal", "#E8F0FF", 0.8f)),
        [KorvPower.Fireball] = ("#FF9A3A", null),
        [KorvPower.StandGuard] = ("#FFD36B", use => ThrowObject(use.Hero, use.Target, "shield", "#FFD36B", 0.3f)),
        [KorvPower.FrostfireBlast] = ("#8AD8FF", null),
        [KorvPower.LifeOfTheParty] =
            ("#FFE04A", use =>
                ShowAround(use.Hero,
                    Debris(Scrap, 34, 8, 0.34f, ["#FF5A7A", "#FFD84A", "#5AC8FF", "#8CE05A", "#C88AFF"],
                        1.3f, 0.15f), Rise(PaintedObject("balloon"), 4, 2.2f, 1.1f, ["#FFFFFF"], 1.4f, 2.6f))),
    };

    public static void Show(RuntimePower power, PlayerInfo player, SceneObject hero, SceneObject target)
    {
        // A power that is missing from the table still gets a symbol, in the default colour and
        // without an effect.
        var (symbolColor, showEffect) = Styles.GetValueOrDefault((KorvPower)power.korvuPowerID, ("#FFC94A", null));
        // The icon name is optional data; if it is missing or empty, only the symbol is skipped.
        if (power.powerReference.localData?.iconName is { Length: > 0 } icon)
        {
            // The opponent's hero is at the top of the screen, so the symbol is below its head.
            var symbol = new SceneObject("Symbol", hero)
            {
                LocalPosition = IsLocal(player) ? new(0, 0.6f, 1.5f)
                : new(-0.8f, 0.6f, -1.3f)
            };
            Add(symbol, PopUp(ParticlePictures.Ring, 2.1f, SymbolSeconds, "#2B1B2E"));
            Add(symbol, PopUp(ParticlePictures.Dot, 1.75f, SymbolSeconds, symbolColor));
            // The icon is the smallest of the three layers and would be lost behind the disc, so
            // its drawing order is raised by one.
            Add(symbol, PopUp(Icon(icon), 1.35f, SymbolSeconds).With(particles => particles.Order++));
            // The extra 0.1 s lets the pictures finish before their object goes.
            symbol.Destroy(SymbolSeconds + 0.1f);
        }
        showEffect?.Invoke(new(player, hero, target));
    }

    static void ShowAround(SceneObject target, params ReadOnlySpan<Action<ParticleSystem>> layers)
    {
        // Only the position is taken from the target. The effect has no parent, so it neither
        // moves with the target nor disappears with it.
        var effect = new SceneObject("Power Effect") { Position = target.Position + Vector3.UnitY };
        foreach (var layer in layers)
            Add(effect, layer);
        effect.Destroy(SymbolSeconds * 2);
    }

    /// <summary>
    /// Each layer gets a child object of its own, so that several particle systems can share one
    /// effect.
    /// </summary>
    static void Add(SceneObject effect, Action<ParticleSystem> layer) => new SceneObject("Layer", effect).Add(layer);

    /// <summary>An object flies in an arc to the target.</summary>
    static void ThrowObject(SceneObject from, SceneObject to, string pictureName, string color, float seconds)
    {
        if (!to.IsAlive())
            return;
        var flyingObject = new SceneObject("Thrown Object") { Position = from.Position };
        Add(flyingObject, Missile(PaintedObject(pictureName), 1.2f, "#FFFFFF"));
        Add(flyingObject, Trail(ParticlePictures.Star, 5, 0.4f, [color, "#FFFFFF"], 0.5f, 0));
        // Both ends are read once, at the throw, and lie one unit above the objects. The flight
        // therefore goes on to the same point if the target moves or is destroyed on the way.
        var (start, end) = (from.Position + Vector3.UnitY, to.Position + Vector3.UnitY);
        // The added height follows half a sine wave: 0 at the start, 1.3 at a progress of 0.5 and
        // 0 again at the end. The easing changes the speed along this path but not its shape.
        Tween.Start(flyingObject, seconds, progress => flyingObject.Position =
            Vector3.Lerp(start, end, progress) + new Vector3(0, 0, ArcHeight * MathF.Sin(progress * MathF.PI)))
            .WithEase(Ease.InOutSine)
            .Then(() =>
            {
                // This reads the position of the flying object, so it must come before Destroy.
                ShowAround(flyingObject, PopUp(PaintedObject(pictureName), 1.6f, 0.45f), Shockwave(2.2f, color, 0.4f));
                flyingObject.Destroy();
            });
    }

    static void ThrowWhistles(PowerUse use)
    {
        ShowAround(use.Hero, Shockwave(4.4f, "#3A8AE0", 0.7f, count: 3));
        ThrowToFighters(use, "whistle", "#7AC8FF");
    }

    static void ThrowToFighters(PowerUse use, string pictureName, string color)
    {
        // Dead fighters are left out, and the throws all start together and take 0.5 s each.
        foreach (var fighter in use.Player.BoardCards.OfType<BoardCreature>().Where(fighter => fighter.IsAlive()))
            ThrowObject(use.Hero, fighter.Object, pictureName, color, 0.5f);
    }

    static SceneObject GetHandPivot(PowerUse use)
    {
        var screen = GameplayService.gameplayUIManager!;
        // The hand is the caster's own, at the local player's side or at the opponent's.
        return IsLocal(use.Player) ? screen.playerHandPivot : screen.opponentHandPivot;
    }

    static bool IsLocal(PlayerInfo player) => player == GameplayService.gameState.currentPlayer;

    /// <summary>A rope flies to the target, closes around it and pulls.</summary>
    static void ThrowLasso(SceneObject hero, SceneObject target)
    {
        const float throwTime = 0.55f, pullTime = 0.5f;
        // The position of the target is needed below, so a destroyed target gets no rope at all.
        if (!target.IsAlive())
            return;
        var rope = new SceneObject("Rope");
        var line = rope.Add<LineRenderer>(line =>
        {
            (line.Width, line.SegmentsPerPoint, line.TextureLength, line.Order, line.FacingDirection) =
                (0.2f, 4, 0.3f, DrawingOrder.Effects + 1, Vector3.UnitY);
            line.Material.MainTexture = RopeTexture;
        });
        var (start, end) = (hero.Position + Vector3.UnitY, target.Position + Vector3.UnitY);
        var noose = new SceneObject("Noose", rope) { Position = start };
        Add(noose, Missile(PaintedObject("lasso"), 1.6f, "#FFFFFF", 540));
        // The bend falls from 1.3 to 0 while the rope flies out. At a progress of 0.5 it is 0.65:
        // the tip is lifted by 0.325, and the middle lies 0.65 above the line from the start to
        // the tip.
        Tween.Start(rope, throwTime, progress => DrawRope(progress, ArcHeight * (1 - progress)))
            .WithEase(Ease.OutQuad).Then(() =>
            {
                noose.Destroy();
                ShowAround(target, PopUp(ParticlePictures.Ring, 1.7f, pullTime, "#C88A3A"),
                    PopUp(ParticlePictures.Ring, 1.4f, pullTime, "#F0C070"), Smoke(8, 3, 0.4f, ["#FFF4DC", "#E8D5C0"]));
                // With the progress of the rope held at 1, only the bend changes. It swings by at
                // most 0.16, nearly five times in 0.5 s, and fades to 0 before the rope is
                // destroyed.
                Tween.Start(rope, pullTime, progress => DrawRope(1, 0.16f * MathF.Sin(progress * 30) * (1 - progress)))
                    .WithEase(Ease.Linear)
                    .Then(() => rope.Destroy());
            });

        void DrawRope(float progress, float bend)
        {
            var tip = Vector3.Lerp(start, end, progress) + new Vector3(0, 0, bend * progress);
            line.SetPoints([start, Vector3.Lerp(start, tip, 0.5f) + new Vector3(0, 0, bend), tip]);
            // During the pull the noose is already gone while the rope is still being drawn.
            if (noose.IsAlive())
                noose.Position = tip;
        }
    }

    static Texture RopeTexture { get; } = Texture.Paint("Rope", 32, 32, canvas =>
    {
        canvas.Clear(SkiaSharp.SKColor.Parse("#2B1B2E"));
        using var paint = new SkiaSharp.SKPaint
        {
            IsAntialias = true, Color = SkiaSharp.SKColor.Parse("#F0C070"), StrokeWidth = 11,
        };
        // The stripes start 16 pixels apart on a canvas 32 wide, so the pattern continues across
        // the edge when the texture repeats along the rope. The lines at -16 and 32 fill in the
        // corners, where their width of 11 reaches into the canvas.
        foreach (var x in new[] { -16, 0, 16, 32 })
            canvas.DrawLine(x, 26, x + 16, 6, paint);
    }, repeats: true);
}
