using Korvu.Cam;
using Korvu.Engine.Effects;
using Korvu.Environment;
using Korvu.FX;
using static Korvu.FX.FXLayers;

namespace Korvu.Cards;

/// <summary>The animation at the end of a match: the losing hero falls, and light shines on the winner.</summary>
static class DefeatAnimation
{
    const float EffectSeconds = 3;
    const int CheerStrength = 8;

    static readonly string[] ConfettiColors = ["#FF5A7A", "#FFD84A", "#5AC8FF", "#8CE05A", "#C88AFF"];

    public static void Show(PlayerAvatar? winner, PlayerAvatar? loser)
    {
        TableDimmer.Begin();
        if (loser.IsAlive())
        {
            loser.PlayAnimation(KorvuAnimationType.Defeat, 0);
            AddParticles(loser, Flash(9, "#FFE6A0", 0.4f), PopUp(FXPictures.Impact, 4.4f, 0.6f, maxAngle: 40),
                Shockwave(9, "#FFF6D8", 0.8f, count: 3),
                Debris(FXPictures.Scrap, 26, 9, 0.4f, ["#E2504A", "#FFD36B", "#FFF4DC"], 1.2f),
                Circle(FXPictures.PaintedObject("star"), 6, 1, 260, 0.6f, ["#FFFFFF"], EffectSeconds, height: 1.1f));
        }
        Camera_Shake.Instance?.Play(0.5f, 1.4f, 24, 60, snapping: false, fadeOut: true);
        EnvironmentManager.Instance?.environmentArena?.spectators.NullIfDestroyed()?.Cheer(CheerStrength);
        if (!winner.IsAlive())
            return;
        winner.PlayAnimation(KorvuAnimationType.Victory, 0);
        AddParticles(winner, PopUp(FXPictures.Rays, 9, EffectSeconds, "#FFE08A", delay: 0.5f)
            .With(rays => (rays.Spin, rays.Glow) = (30, 0.5f)),
            Debris(FXPictures.Scrap, 40, 11, 0.36f, ConfettiColors, 2, 0.5f),
            Debris(FXPictures.Scrap, 30, 9, 0.36f, ConfettiColors, 2, 1));
    }

    static void AddParticles(PlayerAvatar avatar, params ReadOnlySpan<Action<ParticleSystem>> layers)
    {
        foreach (var layer in layers)
            new SceneObject("Light", avatar.Object) { LocalPosition = new(0, 0.2f, 0) }.Add<ParticleSystem>(particles =>
            {
                layer(particles);
                particles.Order = DrawingOrder.Effects + 2;
            });
    }
}
