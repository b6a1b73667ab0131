using Korvu.Engine.Effects;

namespace Korvu.Game.Creatures;

/// <summary>Small clouds that leave the feet along the ground.</summary>
public sealed class Dust : Component
{
    ParticleSystem? clouds;

    public void Raise()
    {
        clouds ??= new SceneObject("Clouds", Object) { Layer = Object.Layer, LocalPosition = new(0, 0.16f, 0) }.Add<ParticleSystem>(static made =>
        {
            (made.PlaysAtOnce, made.Pictures, made.Colors) = (false, [ParticlePictures.Dot], [Color.Parse("#FFF3DC"), Color.Parse("#F4DDBF")]);
            (made.Shape, made.Speed, made.Drag) = (ParticleShapes.Ring(0.35f), new(1.1f, 2), 3.4f);
            (made.Lifetime, made.Size, made.Spin) = (new(0.35f, 0.6f), new(0.22f, 0.4f), new(-60, 60));
            (made.Gravity, made.ColorOverLife) = (new(0, 0.5f, 0), new((0, Color.White), (0.5f, Color.White), (1, Color.Clear)));
            made.SizeOverLife = new([(0, 0.5f), (0.3f, 1), (1, 0.7f)]);
        });
        clouds.Emit(9);
    }
}
