/*
 * Builds the pools for projectiles and for the effects of powers. Projectiles use Lasting, as
 * their flight time is not known here, while impacts and other power effects use Once and
 * deactivate themselves. Jet, Implosion, Wave and Foam are setups for motions that the shared
 * layers don't offer. Each of them first runs a shared layer to get a complete particle system and
 * then overwrites some of its settings, so that order must be kept.
 */
using Korvu.Engine.Effects;
using static Korvu.FX.FXLayers;
using static Korvu.FX.FXPictures;

namespace Korvu.FX;

static partial class FXTemplates
{
    /// <summary>
    /// A projectile is one or more attached pictures that form its head, plus trails behind it.
    /// Lasting gives it no end action, so the caller has to pass an alive time to EmitFX or
    /// deactivate the object itself. Where a skull or snowflake lies on a burst, its Order is
    /// raised by one, so that it is drawn over the burst and not left to share its order.
    /// </summary>
    static IEnumerable<FXPool> Projectiles() =>
    [
        Lasting("FX_Generic_Projectile", AttachedPicture(ObjectPicture("star"), 0.9f, "#FFFFFF", 700),
            Trail(ParticlePictures.Star, 8, 0.5f, ["#FF9A3A", "#FFD36B"], 0.4f, 0)),
        Lasting("FX_Generic_Projectile_Fire", AttachedPicture(RedBurst, 0.9f, "#FFFFFF", 500),
            Trail(RedFlame, 7, 0.6f, ["#FFFFFF"], 0.4f, 0)),
        Lasting("FX_Generic_Projectile_Lightning", AttachedPicture(BlueBurst, 0.7f, "#FFFFFF", 900),
            Trail(LightningBolt, 8, 1.1f, ["#FFF07A", "#8AE0FF"], 0.26f, 0)),
        Lasting("FX_Generic_Projectile_Raven", AttachedPicture(ObjectPicture("raven"), 1.1f, "#FFFFFF"),
            Trail(ObjectPicture("feather"), 5, 0.4f, ["#FFFFFF"], 0.7f, 0)),
        Lasting("FX_Bullet_Projectile", AttachedPicture(ObjectPicture("bullets"), 0.95f, "#FFFFFF"),
            Trail(Puff, 7, 0.34f, ["#FFFFFF", "#E8D5C0"], 0.3f, 0)),
        Lasting("FX_Weapon_Projectile", AttachedPicture(ObjectPicture("sword"), 1.3f, "#FFFFFF", 1300),
            Trail(Slash, 5, 0.34f, ["#BFE4FF", "#FFFFFF"], 0.24f, 0.6f)),
        Lasting("FX_Power_Fireball", AttachedPicture(ParticlePictures.Glow, 3.6f, "#FF9A3A", glow: 1),
            AttachedPicture(RedBurst, 2.6f, "#FFFFFF", 420), Trail(RedFlame, 7, 1.5f, ["#FFFFFF"], 0.45f, 0)),
        Lasting("FX_Power_PurpleFireball", AttachedPicture(ParticlePictures.Glow, 1.6f, "#B04AFF", glow: 1),
            AttachedPicture(PurpleBurst, 1.3f, "#FFFFFF", 300),
            AttachedPicture(ObjectPicture("skull"), 0.9f, "#FFFFFF", 90)
                .With(skull => skull.Order++),
            Trail(WhiteFlame, 12, 0.6f, ["#E07AFF", "#8A2AD0", "#4A1880"], 0.5f, 0.3f)),
        Lasting("FX_Power_SmokeBomb_Projectile", AttachedPicture(ObjectPicture("bomb"), 1.5f, "#FFFFFF", 600),
            Trail(Puff, 6, 0.7f, ["#D8D0E8", "#A8A0C0"], 0.6f, 0)),
        Lasting("FX_Spell_FrostFireball", AttachedPicture(ParticlePictures.Glow, 1.2f, "#7AD0FF", glow: 1),
            AttachedPicture(BlueBurst, 1, "#FFFFFF", 300),
            AttachedPicture(ObjectPicture("snowflake"), 0.8f, "#FFFFFF", 360).With(flake => flake.Order++),
            Trail(WhiteFlame, 8, 0.42f, ["#BFF0FF", "#5AA8F0"], 0.4f, 0.3f),
            Trail(ParticlePictures.Star, 6, 0.2f, ["#FFFFFF"], 0.6f)),
    ];

    /// <summary>
    /// The delays of the sword's slashes, 0.42 and 0.46 seconds, count from the moment that effect
    /// is emitted and not from the start of the effect that shows the sword. A change to the timing
    /// of one of these effects therefore has to be checked against the moments at which the others
    /// are emitted.
    /// </summary>
    static IEnumerable<FXPool> PowerEffects() =>
    [
        Once("FX_Buff_Kavomari",
            PopUp(ObjectPicture("wolf"), 1.6f, 1.1f).At(0, 1.5f),
            Rise(ParticlePictures.Glow, 26, 3.4f, 0.4f, ["#FFE08A", "#FF9A48"], 0.9f, 2).With(light => light.Glow = 1),
            Shockwave(4, "#FFD36B", 0.7f, count: 2)),
        Once("FX_Debuff_Kavomari",
            PopUp(ObjectPicture("rain"), 1.6f, 1.2f).At(0, 1.7f),
            Rise(WaterDrop, 18, speed: -3, 0.3f, ["#8AB8F0", "#5A88C8"], 0.6f, 1.6f).At(0, 1.1f)),
        Once("FX_Freeze_Impact",
            PopUp(BlueBurst, 1.9f, 0.4f, maxRandomTilt: 30), Debris(Shard, 12, 4, 0.44f, ["#D8F6FF", "#9AD8FF"], 0.8f),
            PopUp(ObjectPicture("snowflake"), 1.1f, 0.9f, delay: 0.2f), Flash(3, "#A8E4FF")),
        // A jet of ice from the target to one of its neighbours.
        Once("FX_Freeze_Nova", Jet(Shard, 14, 8, 0.75f, ["#D8F6FF", "#7AC4FF"], 0.5f),
            Jet(Puff, 8, 5, 0.5f, ["#FFFFFF", "#BFE8FF"], 0.5f)),
        Once("FX_Power_Fireball_Impact",
            Flash(5, "#FFB45A", 0.4f), PopUp(RedBurst, 2.6f, 0.4f, maxRandomTilt: 40),
            Debris(WhiteFlame, 18, 5.5f, 0.6f, ["#FFE08A", "#FF8A3A", "#E0402A"], 0.8f),
            Smoke(10, 3.4f, 0.9f, ["#5A3040", "#8A4A48"], 1, 0.15f)),
        Once("FX_Power_PurpleFireball_Impact",
            Flash(5.5f, "#B05AFF", 0.5f), PopUp(PurpleBurst, 3, 0.45f, maxRandomTilt: 40),
            Rise(ObjectPicture("skull"), 3, 2, 0.9f, ["#FFFFFF"], 1.2f, 1.6f),
            Debris(WhiteFlame, 18, 6, 0.6f, ["#E07AFF", "#8A2AD0"], 0.9f), Shockwave(5, "#D08AFF", 0.6f, count: 2)),
        // The sword before it strikes.
        Once("FX_Power_KatanaSlice_SpawnSlash",
            PopUp(ParticlePictures.Ring, 2.6f, 0.7f, "#FF5A6A"),
            PopUp(ObjectPicture("sword"), 2.2f, 0.62f).At(0, 0.6f).With(blade => blade.Angle = 45)),
        // The slashes of the sword.
        Once("FX_Power_KatanaSlice_SwordAnim",
            PopUp(Slash, 1.5f, 0.3f, "#FFFFFF", delay: 0.42f),
            PopUp(Slash, 1.2f, 0.36f, "#FF7A8A", delay: 0.46f).At(0, -0.1f), Flash(5, "#FFE0E6", 0.3f, 0.45f)),
        Once("FX_Power_KatanaSlice_Impact",
            PopUp(Slash, 0.7f, 0.26f, "#FFFFFF").With(cut => cut.Angle = 58),
            Debris(ObjectPicture("flower"), 9, 3, 0.36f, ["#FFFFFF"], 1), Sparks(8, 6, 0.12f, ["#FFFFFF", "#FF8AA0"])),
        Once("FX_Power_Portal",
            PopUp(Swirl, 3.2f, 0.9f, "#7AE0FF").With(gate => (gate.Spin, gate.Glow) = (420, 0.6f)),
            PopUp(ParticlePictures.Ring, 3, 0.9f, "#B08AFF"), Implosion(24, 2, ["#BFF0FF", "#C8A0FF"])),
        Once("FX_Power_Smoke", Smoke(26, 3.4f, 1.2f, ["#E8E0F4", "#B8B0D0", "#8880A8"], 1.5f),
            Flash(2.6f, "#FFF6D8", 0.15f)),
        Once("FX_Power_Wave", Wave, Foam),
        Once("FX_Power_WaterSplash", Debris(WaterDrop, 16, 4.4f, 0.36f, ["#BFF0FF", "#5AB4F0", "#FFFFFF"], 0.7f),
            Shockwave(2.2f, "#D8F6FF", 0.5f, count: 2)),
    ];

    /// <summary>
    /// Makes particles shoot from a single point in a narrow fan. Count, speed, size, colours and
    /// seconds go to Sparks unchanged.
    /// </summary>
    static Action<ParticleSystem> Jet(Engine.Canvases.Sprite picture, int count, float speed, float size,
        string[] colors, float seconds) => jet =>
        {
            // Sparks comes first because the picture, blur, glow and drag set below replace its
            // own; in the reverse order the shards would look like sparks.
            Sparks(count, speed, size, colors, seconds)(jet);
            // NextSingle gives 0 up to 1, so x lies between -0.25 and 0.25 while z is 1: the fan
            // opens about 14 degrees to each side of the Z axis. The direction is otherwise fixed,
            // so the object's rotation has to aim the jet at the neighbour.
            jet.EmissionShape = random => (Vector3.Zero, new Vector3((random.NextSingle() - 0.5f) * 0.5f, 0, 1));
            (jet.Pictures, jet.MotionBlurSeconds, jet.Glow, jet.Drag) = ([picture], 0, 0, 0.5f);
        };

    /// <summary>
    /// Draws sparks from a ring towards its centre by giving them negative speeds. Drag is 0, so
    /// they don't slow down: in 0.5 seconds the slowest covers 1.7 and the fastest 2.5, which for a
    /// radius of 2 ends just before or just past the centre.
    /// </summary>
    static Action<ParticleSystem> Implosion(int count, float radius, string[] colors) => light =>
    {
        // The speed of -4 is only a starting value, which the range set below replaces.
        Sparks(count, -4, 0.12f, colors, 0.5f)(light);
        (light.EmissionShape, light.Speed, light.Drag) = (EmissionShapes.Ring(radius), (-5, -3.4f), 0);
    };

    /// <summary>
    /// Builds a wave front from nine pictures side by side that move together along Z. The pictures
    /// are at least 1.9 in size but only 1.35 apart, so they overlap and look like one body of
    /// water.
    /// </summary>
    static void Wave(ParticleSystem water)
    {
        const int partCount = 9;
        // Debris supplies one burst with exactly partCount pieces. Its scattering is then undone:
        // the default acceleration is zero, the spin is 0 and the tilt stays within 8 degrees, so
        // the parts keep their line.
        Debris(WavePart, partCount, 6, 2.1f, ["#FFFFFF"], 1)(water);
        // The emission shape captures this counter, so each particle system has its own and it
        // goes on counting when the pool reuses the effect. The remainder brings it back to the
        // left end after nine parts, provided that each burst emits partCount of them.
        var nextPartIndex = 0;
        // Places part 0 at x = (0 - 4) * 1.35 = -5.4, part 4 at 0 and part 8 at 5.4. Random
        // positions would leave holes in the wave.
        water.EmissionShape = _ =>
            (new((nextPartIndex++ % partCount - (partCount - 1) / 2f) * 1.35f, 0, -2.2f), Vector3.UnitZ);
        (water.Speed, water.Size, water.Lifetime, water.Acceleration, water.Spin, water.Angle) =
            ((5.4f, 6), (1.9f, 2.2f), (0.85f, 1), default, 0, (-8, 8));
        // The wave swells quickly, holds and then sinks. A part of size 2 starts at 0.8, reaches
        // 2.2 after a quarter of its life and ends at 0.6.
        water.SizeOverLife = new([(0, 0.4f), (0.25f, 1.1f), (0.8f, 1), (1, 0.3f)]);
    }

    /// <summary>
    /// Adds foam that trails the wave: it starts at z from -2.6 to -3.1, behind the wave's -2.2,
    /// and its speeds are lower on the whole.
    /// </summary>
    static void Foam(ParticleSystem foam)
    {
        // Stream is made to run on, so Loops and Duration are changed below: 90 puffs per second
        // for 0.3 seconds give about 27. Without that the foam would never end and would keep the
        // whole effect active.
        Stream(Puff, 90, new(11, 0, 0.5f), default, (0.3f, 0.55f), ["#FFFFFF", "#D8F6FF"], (0.6f, 0.9f))(foam);
        // Spreads the puffs over x from -6 to 6, slightly wider than the centres of the outermost
        // wave parts.
        foam.EmissionShape = random =>
            (new((random.NextSingle() - 0.5f) * 12, 0, -2.6f - random.NextSingle() * 0.5f), Vector3.UnitZ);
        (foam.Loops, foam.Duration, foam.Speed, foam.ParticlesMoveWithObject, foam.Spin) =
            (false, 0.3f, (4.6f, 5.6f), false, (-200, 200));
    }
}
