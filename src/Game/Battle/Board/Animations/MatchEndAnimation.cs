using Korvu.Cam;
using Korvu.Engine.Effects;
using Korvu.Environment;
using Korvu.FX;
using static Korvu.FX.FXLayers;

namespace Korvu.Cards;

static class MatchEndAnimation
{
    const float StarsAndRaysSeconds = 3;

    /// <summary>The spectators cheer as they do for an attack that deals this much damage.</summary>
    const int CheeredDamage = 8;

    static readonly string[] ConfettiColors = ["#FF5A7A", "#FFD84A", "#5AC8FF", "#8CE05A", "#C88AFF"];

    public static void Show(PlayerAvatar? winner, PlayerAvatar? loser)
    {
        TableDimmer.Begin();
        if (loser.IsAlive())
        {
            loser.PlayAnimation(KorvuAnimationType.Defeat, variant: 0);
            AddParticles(loser, Flash(size: 9, "#FFE6A0", seconds: 0.4f),
                PopUp(FXPictures.RedBurst, size: 4.4f, seconds: 0.6f, maxRandomTilt: 40),
                Shockwave(size: 9, "#FFF6D8", seconds: 0.8f, count: 3),
                Debris(FXPictures.PaperScrap, count: 26, speed: 9, size: 0.4f, ["#E2504A", "#FFD36B", "#FFF4DC"],
                    seconds: 1.2f),
                Orbit(FXPictures.ObjectPicture("star"), count: 6, radius: 1, degreesPerSecond: 260, size: 0.6f,
                    ["#FFFFFF"], StarsAndRaysSeconds, offsetZ: 1.1f));
        }
        Camera_Shake.Instance?.Play(duration: 0.5f, strength: 1.4f, vibrato: 24, randomness: 60,
            snapping: false, fadeOut: true);
        EnvironmentManager.Instance?.environmentArena?.spectators.NullIfDestroyed()?.Cheer(CheeredDamage);
        if (!winner.IsAlive())
            return;
        winner.PlayAnimation(KorvuAnimationType.Victory, variant: 0);
        AddParticles(winner, PopUp(FXPictures.Rays, size: 9, StarsAndRaysSeconds, "#FFE08A", delay: 0.5f)
            .With(rays => (rays.Spin, rays.Glow) = (30, 0.5f)),
            Debris(FXPictures.PaperScrap, count: 40, speed: 11, size: 0.36f, ConfettiColors, seconds: 2, delay: 0.5f),
            Debris(FXPictures.PaperScrap, count: 30, speed: 9, size: 0.36f, ConfettiColors, seconds: 2, delay: 1));
    }

    static void AddParticles(PlayerAvatar avatar, params ReadOnlySpan<Action<ParticleSystem>> setUpActions)
    {
        foreach (var setUp in setUpActions)
            new SceneObject("Particles", avatar.Object) { LocalPosition = new(0, 0.2f, 0) }
                .Add<ParticleSystem>(particles =>
                {
                    setUp(particles);
                    particles.Order = DrawingOrder.Effects + 2;
                });
    }
}
