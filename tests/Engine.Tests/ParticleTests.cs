/*
 * Checks when a particle system ends and restarts, how an object's scale and movement shape its
 * particles, and that outside changes to a particle are kept. Each test builds scene objects, in
 * part through CreateEffect or CreateCoins, advances time with StepFor where it needs to and then
 * reads Particles. xUnit makes a new instance of the class for each test, so every test gets its
 * own world. Time passes in frames of 0.05 seconds, so the times used here are multiples of that.
 */
using System.Numerics;
using Korvu.Engine.Effects;
using Korvu.Engine.Scenes;

namespace Korvu.Engine.Tests;

public sealed class ParticleTests : IDisposable
{
    readonly World world = new();

    public void Dispose() => world.Dispose();

    [Fact]
    public void An_effect_ends_with_its_last_particle()
    {
        var (sparks, _) = CreateEffect();
        StepFor(0.1f);
        Assert.Equal(5, sparks.Particles.Length);
        // At 0.6 seconds the first burst, with its lifetime of 0.2, is gone, and the two sparks
        // born at 0.5 are still alive.
        StepFor(0.5f);
        Assert.Equal(2, sparks.Particles.Length);
        StepFor(1.3f);
        // At 1.9 seconds the sparks are over on their own, but IsOver() also counts the child
        // smoke, and the object stays active until that ends too.
        Assert.True(sparks.Object.IsActive && sparks.IsOver(withChildren: false) && !sparks.IsOver());
        StepFor(0.3f);
        Assert.False(sparks.Object.IsActive);
    }

    [Fact]
    public void An_effect_restarts_when_it_is_activated_again()
    {
        var (sparks, smoke) = CreateEffect();
        // The steps of the test above add up to the same 2.2 seconds.
        StepFor(2.2f);
        Assert.False(sparks.Object.IsActive);
        sparks.Object.SetActive(true);
        Assert.Empty(smoke.Particles.ToArray());
        StepFor(0.1f);
        Assert.Equal(5, sparks.Particles.Length);
    }

    [Fact]
    public void The_speed_and_size_of_particles_are_scaled_with_their_object()
    {
        var coins = CreateCoins();
        Assert.All(coins.Particles.ToArray(),
            coin => Assert.Equal((6, 1), (MathF.Round(coin.Velocity.Length(), 3), coin.Size)));
    }

    [Fact]
    public void Particles_stay_where_other_code_has_put_them()
    {
        var coins = CreateCoins();
        // The ref variable writes into the system's own particles, where a plain one would change
        // a copy.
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
        var smoke = missile.Add<ParticleSystem>(system => (system.ParticlesPerUnitMoved, system.Speed) = (2, 0));
        // One frame at the origin comes before the move. Then 10 units at 2 particles per unit
        // give 20 particles, from 0.5 to 10.
        StepFor(0.05f);
        missile.Position = new(10, 0, 0);
        StepFor(0.05f);
        var positions = smoke.Particles.ToArray().Select(particle => particle.Position.X).Order().ToArray();
        Assert.Equal((20, 0.5f, 10), (positions.Length, positions[0], positions[^1]));
    }

    [Fact]
    public void The_sway_of_particles_is_scaled_with_their_object()
    {
        var petals = new SceneObject("petals") { LocalScale = new(0.01f) }
            .Add<ParticleSystem>(system => (system.Speed, system.SwaySpeed, system.Lifetime) = (0, 60, 5));
        // With a speed of 0 only the sway can move the petals, which the lower bound of 0.01
        // checks.
        petals.Emit(20);
        StepFor(1);
        // The scale reduces the sway speed from 60 to 0.6 per second on each of three axes, which is at most 1.04 in
        // total.
        Assert.All(petals.Particles.ToArray(), petal => Assert.InRange(petal.Position.Length(), 0.01f, 1.1f));
    }

    static (ParticleSystem Sparks, ParticleSystem Smoke) CreateEffect()
    {
        var effect = new SceneObject("effect");
        var sparks = effect.Add<ParticleSystem>(system => (system.Bursts, system.Lifetime, system.EndAction) =
            ([new(Time: 0, Count: 5), new(Time: 0.5f, Count: 2)], 0.2f, ParticleEndAction.Deactivate));
        var smoke = new SceneObject("smoke", effect)
            .Add<ParticleSystem>(system => (system.ParticlesPerSecond, system.Lifetime) = (10, 1));
        return (sparks, smoke);
    }

    static ParticleSystem CreateCoins()
    {
        var coins = new SceneObject("coins") { LocalScale = new(2) }
            .Add<ParticleSystem>(system => (system.Speed, system.Size) = (3, 0.5f));
        coins.Emit(5);
        return coins;
    }

    void StepFor(float seconds)
    {
        // The margin of 0.01 absorbs the rounding of repeated subtraction, which could otherwise
        // add a frame: 0.1 gives two frames.
        for (; seconds > 0.01f; seconds -= 0.05f)
            world.RunFrame(0.05f);
    }
}
