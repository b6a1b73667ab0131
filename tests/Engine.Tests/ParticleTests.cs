using System.Numerics;
using Korvu.Engine.Effects;
using Korvu.Engine.Scenes;

namespace Korvu.Engine.Tests;

public sealed class ParticleTests : IDisposable
{
    readonly World world = new();

    public void Dispose() => world.Dispose();

    [Fact]
    public void An_effect_ends_with_its_last_particle_and_restarts_when_activated()
    {
        var effect = new SceneObject("effect");
        var root = effect.Add<ParticleSystem>(system => (system.Bursts, system.Lifetime, system.EndAction) =
            ([new(0, 5), new(0.5f, 2)], 0.2f, ParticleEndAction.Deactivate));
        var child = new SceneObject("smoke", effect)
            .Add<ParticleSystem>(system => (system.ParticlesPerSecond, system.Lifetime) = (10, 1));
        StepFor(0.1f);
        Assert.Equal(5, root.Particles.Length);
        StepFor(0.5f);
        Assert.Equal(2, root.Particles.Length);
        StepFor(1.3f);
        Assert.True(effect.IsActive && root.IsOver(withChildren: false) && !root.IsOver());
        StepFor(0.3f);
        Assert.False(effect.IsActive);
        effect.SetActive(true);
        Assert.Empty(child.Particles.ToArray());
        StepFor(0.1f);
        Assert.Equal(5, root.Particles.Length);
    }

    [Fact]
    public void Particles_keep_the_position_that_other_code_gives_them()
    {
        var coins = new SceneObject("coins") { LocalScale = new(2) }
            .Add<ParticleSystem>(system => (system.Speed, system.Size) = (3, 0.5f));
        coins.Emit(5);
        Assert.All(coins.Particles.ToArray(),
            coin => Assert.Equal((6, 1), (MathF.Round(coin.Velocity.Length(), 3), coin.Size)));
        foreach (ref var coin in coins.Particles)
            (coin.Position, coin.Velocity) = (Vector3.One, Vector3.Zero);
        StepFor(0.5f);
        Assert.All(coins.Particles.ToArray(),
            coin => Assert.Equal((Vector3.One, 0.5f), (coin.Position, MathF.Round(coin.RemainingTime, 2))));
    }

    [Fact]
    public void New_particles_are_distributed_along_the_path_of_a_moving_object()
    {
        var missile = new SceneObject("missile");
        var smoke = missile.Add<ParticleSystem>(system => (system.ParticlesPerUnit, system.Speed) = (2, 0));
        StepFor(0.05f);
        missile.Position = new(10, 0, 0);
        StepFor(0.05f);
        var positions = smoke.Particles.ToArray().Select(particle => particle.Position.X).Order().ToArray();
        Assert.Equal((20, 0.5f, 10), (positions.Length, positions[0], positions[^1]));
    }

    [Fact]
    public void The_drift_of_particles_is_scaled_with_their_object()
    {
        var petals = new SceneObject("petals") { LocalScale = new(0.01f) }
            .Add<ParticleSystem>(system => (system.Speed, system.DriftSpeed, system.Lifetime) = (0, 60, 5));
        petals.Emit(20);
        StepFor(1);
        Assert.All(petals.Particles.ToArray(), petal => Assert.InRange(petal.Position.Length(), 0.01f, 1.1f));
    }

    void StepFor(float seconds)
    {
        for (; seconds > 0.01f; seconds -= 0.05f)
            world.RunFrame(0.05f);
    }
}
