using Korvu.Engine.Effects;

namespace Korvu.FX;

/// <summary>Every effect of a match.</summary>
static partial class FXTemplates
{
    public static List<FXPool> Pools { get; } = [];

    /// <summary>What a fighter raises when it first stands on the table.</summary>
    public static void LandingDust(ParticleSystem dust)
    {
        (dust.Bursts, dust.Shape, dust.Speed, dust.Drag, dust.Lifetime) = ([new(0, 12)], ParticleShapes.Ring(0.4f), (1.2f, 2), 4, (0.3f, 0.5f));
        (dust.Size, dust.SizeOverLife, dust.Pictures) = ((0.18f, 0.34f), new([(0, 0.5f), (0.3f, 1), (1, 0)]), [ParticlePictures.Dot]);
        (dust.Colors, dust.Order, dust.AtEnd) = ([Color.Parse("#FFF4DC"), Color.Parse("#E8D5C0")], Gameplay.Orders.Near + 1, ParticleEnd.SwitchOff);
    }
}
