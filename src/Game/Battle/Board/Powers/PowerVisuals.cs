using Korvu.Engine.Effects;
using Korvu.Engine.Tweens;
using Korvu.FX;
using static Korvu.FX.FXLayers;
using static Korvu.FX.FXPictures;

namespace Korvu;

/// <summary>The symbol beside the hero and the flying objects that accompany the animation of a power.</summary>
static class PowerVisuals
{
    const float SymbolSeconds = 1.1f, EffectSeconds = 2.2f, ThrowArcSize = 1.3f;

    sealed record PowerUse(PlayerInfo Player, SceneObject Hero, SceneObject Target);

    // If ShowEffect is null, only the symbol accompanies the animation in PowerAnimations.
    static readonly Dictionary<KorvPower, (string SymbolColor, Action<PowerUse>? ShowEffect)> Styles = new()
    {
        [KorvPower.DimensionalShift] = ("#B08AFF", null),
        [KorvPower.SmokeBomb] = ("#C0B4DC", null),
        [KorvPower.UnleashHell] = ("#E07AFF", null),
        [KorvPower.AncientInstincts] = ("#FF9A48", use => ShowAt(use.Hero,
            Shockwave(size: 4.6f, "#F0782E", seconds: 0.7f, count: 3),
            Sparks(count: 24, speed: 9, size: 0.2f, ["#FF9A48", "#FFE08A"], seconds: 0.5f, delay: 0.3f))),
        [KorvPower.FastDevelopment] = ("#8CE05A", use => ShowAt(use.Target,
            PopUp(ObjectPicture("sprout"), size: 1.7f, seconds: 0.9f, delay: 0.1f),
            Debris(ObjectPicture("leaf"), count: 8, speed: 4, size: 0.5f, ["#FFFFFF"], seconds: 0.9f, delay: 0.3f))),
        [KorvPower.LickingWounds] = ("#FF8AA8", use => ShowAt(use.Hero,
            Rise(WaterDrop, count: 14, speed: 2.2f, size: 0.5f, ["#8AD8FF", "#FFFFFF"], seconds: 1, width: 2.4f),
            Rise(ObjectPicture("heart"), count: 6, speed: 1.8f, size: 0.85f, ["#FFFFFF"], seconds: 1.2f, width: 2.4f,
                delay: 0.2f))),
        [KorvPower.Coaching] = ("#7AC8FF", ThrowWhistles),
        [KorvPower.InsiderTrading] = ("#6AD07A", use => ShowAt(use.Hero,
            Rise(ObjectPicture("banknote"), count: 16, speed: -2.6f, size: 1.05f, ["#FFFFFF"], seconds: 1.1f,
                width: 2.4f).At(x: 0, z: 1.2f),
            Debris(ObjectPicture("coin"), count: 7, speed: 5, size: 0.55f, ["#FFFFFF"], seconds: 0.9f, delay: 0.2f))),
        [KorvPower.RoughSeas] = ("#5AB4F0", null),
        [KorvPower.SwiftHealing] =
            ("#FF8A8A", use => ThrowObject(use.Hero, use.Target, "first-aid", "#FF8A8A", seconds: 0.75f)),
        [KorvPower.RelaxingMoment] = ("#9AE0FF", use => ShowAt(use.Hero,
            PopUp(ObjectPicture("bathtub"), size: 2.8f, seconds: 1).At(x: 0, z: -0.5f),
            Rise(ObjectPicture("bubbles"), count: 9, speed: 2.2f, size: 1.1f, ["#FFFFFF"], seconds: 1.4f, width: 2.8f,
                delay: 0.15f).At(x: 0, z: 0.6f))),
        [KorvPower.KatanaSlice] = ("#FF7A8A", null),
        [KorvPower.CyberneticBoost] = ("#6AF0E0", use => ShowAt(use.Hero,
            PopUp(ObjectPicture("bolt"), size: 2.6f, seconds: 0.3f, maxRandomTilt: 40),
            PopUp(ObjectPicture("bolt"), size: 2.8f, seconds: 0.4f, maxRandomTilt: 40, delay: 0.35f),
            Sparks(count: 20, speed: 9, size: 0.18f, ["#3AD8E0", "#FFFFFF"], seconds: 0.5f, delay: 0.4f))),
        [KorvPower.QuickStudy] =
            ("#B08AFF", use => ThrowObject(use.Hero, use.Target, "cap", "#B08AFF", seconds: 0.55f)),
        [KorvPower.Lasso] = ("#E8B45A", use => ThrowLasso(use.Hero, use.Target)),
        [KorvPower.Slapstick] =
            ("#FF7AC8", use => ThrowObject(use.Hero, use.Target, "jester-hat", "#FF7AC8", seconds: 0.55f)),
        [KorvPower.ButlerService] =
            ("#E8F0FF", use => ThrowObject(use.Hero, GetHandPivot(use.Player), "meal", "#E8F0FF", seconds: 0.8f)),
        [KorvPower.Fireball] = ("#FF9A3A", null),
        [KorvPower.StandGuard] =
            ("#FFD36B", use => ThrowObject(use.Hero, use.Target, "shield", "#FFD36B", seconds: 0.3f)),
        [KorvPower.FrostfireBlast] = ("#8AD8FF", null),
        [KorvPower.LifeOfTheParty] = ("#FFE04A", use => ShowAt(use.Hero,
            Debris(PaperScrap, count: 34, speed: 8, size: 0.34f,
                ["#FF5A7A", "#FFD84A", "#5AC8FF", "#8CE05A", "#C88AFF"],
                seconds: 1.3f, delay: 0.15f),
            Rise(ObjectPicture("balloon"), count: 4, speed: 2.2f, size: 1.1f, ["#FFFFFF"], seconds: 1.4f,
                width: 2.6f))),
    };

    public static void Show(RuntimePower power, PlayerInfo player, SceneObject hero, SceneObject target)
    {
        var (symbolColor, showEffect) = Styles.GetValueOrDefault((KorvPower)power.korvuPowerID, ("#FFC94A", null));
        if (power.powerReference.localData?.iconName is { Length: > 0 } iconName)
        {
            var symbol = new SceneObject("Symbol", hero)
            {
                LocalPosition = IsLocalPlayer(player) ? new(0, 0.6f, 1.5f) : new(-0.8f, 0.6f, -1.3f)
            };
            AddLayer(symbol, PopUp(ParticlePictures.Ring, size: 2.1f, SymbolSeconds, "#2B1B2E"));
            AddLayer(symbol, PopUp(ParticlePictures.Dot, size: 1.75f, SymbolSeconds, symbolColor));
            AddLayer(symbol, PopUp(Icon(iconName), size: 1.35f, SymbolSeconds).With(layer => layer.Order++));
            symbol.Destroy(SymbolSeconds + 0.1f);
        }
        showEffect?.Invoke(new(player, hero, target));
    }

    static void ShowAt(SceneObject target, params ReadOnlySpan<Action<ParticleSystem>> layers)
    {
        var effect = new SceneObject("Power Effect") { Position = target.Position + Vector3.UnitY };
        foreach (var layer in layers)
            AddLayer(effect, layer);
        effect.Destroy(EffectSeconds);
    }

    static void AddLayer(SceneObject effect, Action<ParticleSystem> layer) =>
        new SceneObject("Layer", effect).Add(layer);

    static void ThrowObject(SceneObject from, SceneObject to, string pictureName, string trailColor, float seconds)
    {
        if (!to.IsAlive())
            return;
        var thrownObject = new SceneObject("Thrown Object") { Position = from.Position };
        AddLayer(thrownObject, AttachedPicture(ObjectPicture(pictureName), size: 1.2f, "#FFFFFF"));
        AddLayer(thrownObject, Trail(ParticlePictures.Star, particlesPerUnit: 5, size: 0.4f, [trailColor, "#FFFFFF"],
            seconds: 0.5f, glow: 0));
        var (start, end) = (from.Position + Vector3.UnitY, to.Position + Vector3.UnitY);
        // The object flies in an arc along z, because the camera looks down.
        Tween.Start(thrownObject, seconds, progress => thrownObject.Position =
            Vector3.Lerp(start, end, progress) + new Vector3(0, 0, ThrowArcSize * MathF.Sin(progress * MathF.PI)))
            .WithEase(Ease.InOutSine)
            .Then(() =>
            {
                ShowAt(thrownObject, PopUp(ObjectPicture(pictureName), size: 1.6f, seconds: 0.45f),
                    Shockwave(size: 2.2f, trailColor, seconds: 0.4f));
                thrownObject.Destroy();
            });
    }

    static void ThrowWhistles(PowerUse use)
    {
        ShowAt(use.Hero, Shockwave(size: 4.4f, "#3A8AE0", seconds: 0.7f, count: 3));
        ThrowToOwnFighters(use, "whistle", "#7AC8FF");
    }

    static void ThrowToOwnFighters(PowerUse use, string pictureName, string trailColor)
    {
        foreach (var fighter in use.Player.BoardCards.OfType<BoardCreature>().Where(fighter => fighter.IsAlive()))
            ThrowObject(use.Hero, fighter.Object, pictureName, trailColor, seconds: 0.5f);
    }

    static SceneObject GetHandPivot(PlayerInfo player)
    {
        var battleUI = GameplayService.gameplayUIManager!;
        return IsLocalPlayer(player) ? battleUI.playerHandPivot : battleUI.opponentHandPivot;
    }

    static bool IsLocalPlayer(PlayerInfo player) => player == GameplayService.gameState.currentPlayer;

    static void ThrowLasso(SceneObject hero, SceneObject target)
    {
        const float throwSeconds = 0.55f, pullSeconds = 0.5f;
        if (!target.IsAlive())
            return;
        var rope = new SceneObject("Rope");
        var line = rope.Add<LineRenderer>(renderer =>
        {
            (renderer.Width, renderer.SegmentsBetweenPoints, renderer.TextureLength) = (0.2f, 4, 0.3f);
            (renderer.Order, renderer.FacingDirection) = (DrawingOrder.Effects + 1, Vector3.UnitY);
            renderer.Material.MainTexture = RopeTexture;
        });
        var (start, end) = (hero.Position + Vector3.UnitY, target.Position + Vector3.UnitY);
        var noose = new SceneObject("Noose", rope) { Position = start };
        AddLayer(noose, AttachedPicture(ObjectPicture("lasso"), size: 1.6f, "#FFFFFF", degreesPerSecond: 540));
        Tween.Start(rope, throwSeconds, progress => DrawRope(progress, bend: ThrowArcSize * (1 - progress)))
            .WithEase(Ease.OutQuad).Then(() =>
            {
                noose.Destroy();
                ShowAt(target, PopUp(ParticlePictures.Ring, size: 1.7f, pullSeconds, "#C88A3A"),
                    PopUp(ParticlePictures.Ring, size: 1.4f, pullSeconds, "#F0C070"),
                    Smoke(count: 8, speed: 3, size: 0.4f, ["#FFF4DC", "#E8D5C0"]));
                Tween.Start(rope, pullSeconds,
                    progress => DrawRope(1, bend: 0.16f * MathF.Sin(progress * 30) * (1 - progress)))
                    .WithEase(Ease.Linear)
                    .Then(() => rope.Destroy());
            });

        void DrawRope(float progress, float bend)
        {
            var tip = Vector3.Lerp(start, end, progress) + new Vector3(0, 0, bend * progress);
            line.SetPoints([start, Vector3.Lerp(start, tip, 0.5f) + new Vector3(0, 0, bend), tip]);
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
        foreach (var x in new[] { -16, 0, 16, 32 })
            canvas.DrawLine(x, 26, x + 16, 6, paint);
    }, repeats: true);
}
