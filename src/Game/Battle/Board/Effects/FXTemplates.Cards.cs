/*
 * Builds the pools for short effects that mark card abilities, spells, armour changes and flames
 * over half the board, and for those shown when a card dies or dissolves. Each entry pairs a
 * lookup name with layers, which are actions that each set up one particle system. Once hands them
 * to CreatePool, which gives each layer a child object of its own and makes the effect deactivate
 * itself when the layers have ended. Pools joins both lists with those of the other categories,
 * and FXService.InitEssentials then indexes the result by name.
 */
using Korvu.Engine.Effects;
using static Korvu.FX.FXLayers;
using static Korvu.FX.FXPictures;

namespace Korvu.FX;

static partial class FXTemplates
{
    /// <summary>
    /// The names are keys, so they must be unique over all lists in Pools: a duplicate makes
    /// fxDict.Add throw, while a name that no list has makes EmitFX return null without an error.
    /// Delays set the rhythm inside an effect. In the combo, for example, the bursts start at 0,
    /// 0.12 and 0.24 seconds and grow from 0.8 to 1.2, and the sparks wait for the last one.
    /// </summary>
    static IEnumerable<FXPool> AbilityEffects() =>
    [
        Once("FX_Card_Trigger_Battlecry",
            Shockwave(2.6f, "#F0782E", 0.6f, count: 3).At(0, 0.3f),
            PopUp(ObjectPicture("megaphone"), 1.05f, 0.7f).At(0.55f, 0.75f)),
        Once("FX_Card_Trigger_Buff",
            Flash(2.2f, "#C8FF7A", 0.4f), Rise(ObjectPicture("more"), 7, 2, 0.5f, ["#FFFFFF"]),
            Shockwave(1.9f, "#B4FF6A", 0.5f).At(0, -0.6f)),
        Once("FX_Card_Trigger_Debuff",
            // The picture "less" shows an arrow that points up.
            Rise(ObjectPicture("less"), 7, speed: -1.8f, 0.5f, ["#FFFFFF"]).With(arrows => arrows.Angle = 180),
            Smoke(7, 1.4f, 0.5f, ["#5A3A88", "#7A58B0"], 0.8f).At(0, -0.5f)),
        Once("FX_Card_Trigger_Combo",
            PopUp(RedBurst, 0.8f, 0.3f).At(-0.45f, -0.2f), PopUp(RedBurst, 0.95f, 0.3f, delay: 0.12f).At(0.4f, 0.2f),
            PopUp(RedBurst, 1.2f, 0.36f, delay: 0.24f).At(0, 0.55f),
            Sparks(10, 6, 0.12f, ["#FFF3B0", "#FF8A3A"], delay: 0.24f)),
        Once("FX_Card_Trigger_Frenzy",
            Flash(2.2f, "#FF5A3A", 0.5f), PopUp(ObjectPicture("rage"), 0.95f, 0.8f).At(0.5f, 0.75f),
            Rise(Puff, 8, 2.6f, 0.42f, ["#FFFFFF", "#FFE0D8"], 0.6f)),
        Once("FX_Card_Trigger_Frenzy_Shield",
            Orbit(ObjectPicture("shield"), 4, 0.95f, 480, 0.5f, ["#FFFFFF"], 0.9f), Shockwave(2.4f, "#FF7A5A", 0.5f)),
        Once("FX_Card_Trigger_Generic",
            PopUp(ObjectPicture("star"), 0.9f, 0.55f, maxRandomTilt: 20).With(star => star.Spin = 120),
            Shockwave(1.8f, "#F0A83A", 0.4f),
            Sparks(8, 3.4f, 0.12f, ["#FFC83A", "#FFFFFF"], 0.45f)),
        Once("FX_Card_Trigger_Purify",
            Shockwave(2.6f, "#FFFFFF", 0.7f, count: 2),
            Rise(ParticlePictures.Ring, 12, 1.5f, 0.34f, ["#D8F6FF", "#FFFFFF"], 1.1f), Flash(2.6f, "#E8FBFF", 0.5f)),
        Once("FX_Spell_Heal",
            Rise(ObjectPicture("heart"), 5, 1.5f, 0.5f, ["#FFFFFF"], 1),
            Rise(ObjectPicture("cure"), 4, 1.9f, 0.38f, ["#FFFFFF"], 0.9f),
            Flash(2.2f, "#B0FFC0", 0.5f)),
        Once("FX_Spell_MagicMirror",
            PopUp(ParticlePictures.Ring, 4.6f, 0.9f, "#C8B0FF"), PopUp(ObjectPicture("mirror"), 2.2f, 0.9f),
            Sparks(22, 8, 0.16f, ["#E8DCFF", "#FFFFFF", "#9AD8FF"], 0.7f, 0.2f)),
        Once("FX_Armour_Gain",
            PopUp(ObjectPicture("shield"), 1.4f, 0.7f), Shockwave(2.4f, "#D8E6FF", 0.4f, 0.1f),
            Sparks(10, 5, 0.12f, ["#FFFFFF", "#A8C4F0"], delay: 0.1f)),
        Once("FX_Armour_Lose",
            PopUp(ObjectPicture("shield"), 1.4f, 0.3f),
            Debris(Shard, 9, 3.6f, 0.36f, ["#A8B8D8", "#7888AC"], 0.8f, 0.15f)),
        // The AOE_Half effects cover one player's half of the board.
        Once("FX_AOE_Half_Flame", Fire(RedFlame, 66, 1.3f),
            Smoke(10, 2, 0.7f, ["#4A2A38", "#6A3A3A"], 0.9f, 0.3f).At(0, 1.2f)),
        Once("FX_AOE_Half_FlameSmall", Fire(RedFlame, 42, 0.7f)),
        Once("FX_AOE_Half_Flame_Pink", Fire(PinkFlame, 60, 1.15f),
            Rise(ObjectPicture("heart"), 8, 2.4f, 0.46f, ["#FFFFFF"], 1, 9, 0.2f).At(0, 1.4f)),
    ];

    /// <summary>
    /// Returns a setup action for a wide burst of flames that ends by itself. At 66 particles per
    /// second for 0.8 seconds it emits about 53 flames, and a size of 1.3 gives flames from 0.78 to
    /// 1.3.
    /// </summary>
    static Action<ParticleSystem> Fire(Engine.Canvases.Sprite picture, int particlesPerSecond, float size) => fire =>
    {
        // Stream has to run before the assignments that follow, because they replace settings made
        // for a continuous stream. If the fire kept looping, the root's end action would wait for
        // it forever and the effect would never deactivate.
        Stream(picture, particlesPerSecond, new(10, 0, 0.7f), new(0, 0, 3.4f), (size * 0.6f, size), ["#FFFFFF"],
            (0.4f, 0.75f)).At(0, 0.9f)(fire);
        (fire.Loops, fire.Duration, fire.ParticlesMoveWithObject) = (false, 0.8f, false);
    };

    /// <summary>
    /// A pool made by Once holds ten copies, and EmitFX moves to the next index before it uses one.
    /// The first effect therefore takes index 1, and the eleventh takes index 1 again, restarting
    /// that copy even if it is still playing.
    /// </summary>
    static IEnumerable<FXPool> DisappearanceEffects() =>
    [
        Once("FX_Card_Death",
            Smoke(12, 3, 0.62f, ["#FFFFFF", "#D8CCE8", "#A898C8"], 0.7f),
            Rise(ObjectPicture("ghost"), 1, 1.4f, 1, ["#FFFFFF"], 1.2f, 0),
            Debris(PaperScrap, 8, 3.4f, 0.24f, ["#8A5A78", "#5A3A58"], 0.7f)),
        Once("FX_Card_Dissolve_Fighter",
            Flash(3.4f, "#FFD890", 0.4f), Debris(PaperScrap, 22, 5, 0.28f, ["#FFF4DC", "#FFD36B", "#FF9A5A"], 0.8f),
            Shockwave(3, "#FFE9A0", 0.45f)),
        Once("FX_Card_Dissolve_Opponent",
            Debris(PaperScrap, 22, 5, 0.28f, ["#E2504A", "#FFD36B", "#B43A48"], 0.8f), Flash(3, "#FF9A8A", 0.35f)),
        Once("FX_Card_Dissolve_Spell",
            PopUp(Swirl, 2.8f, 0.55f, "#C88AFF").With(swirl => (swirl.Spin, swirl.Glow) = (540, 0.8f)),
            Sparks(24, 6, 0.14f, ["#F0D8FF", "#B070FF", "#7AC8FF"], 0.7f, 0.1f)),
        Once("FX_Card_Dissolve_Weapon",
            PopUp(ObjectPicture("swords"), 1.8f, 0.5f), Sparks(26, 8, 0.12f, ["#FFFFFF", "#FFD36B"], 0.5f),
            Shockwave(3, "#C8DCF8", 0.4f)),
    ];
}
