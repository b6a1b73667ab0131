/*
 * Simulates the particles: each call of Advance ages, moves and removes the existing ones and then
 * emits new ones. LateUpdate calls it once per frame, and Play calls it repeatedly in small steps
 * to prewarm the system. Living particles fill the start of the particle array without gaps, and
 * each owns the block of trail points with the same index. Code that adds, moves or removes a
 * particle must keep both arrays in step.
 */
namespace Korvu.Engine.Effects;

public sealed partial class ParticleSystem
{
    public void Advance(float seconds)
    {
        // Updating comes first so that new particles don't age or move in the step that creates
        // them. The last position is stored at the end because emission needs the object's path
        // since the previous step.
        UpdateParticles(seconds);
        if (IsPlaying)
            EmitOverTime(seconds);
        lastPosition = Object.Position;
    }

    void UpdateParticles(float seconds)
    {
        // Exponential decay makes drag independent of the frame rate, as two steps of 0.05 seconds
        // slow a particle as much as one of 0.1.
        var dragFactor = MathF.Exp(-Drag * seconds);
        // Particles in world space need the object's scale here. Those that move with the object
        // get it from the matrix when they are drawn.
        var scale = ParticlesMoveWithObject ? 1 : ObjectScale;
        var (velocityChange, swaySpeed) = (Acceleration * seconds * scale, SwaySpeed * scale);
        var orbitRotation = OrbitSpeed == 0 ? Quaternion.Identity
            : Quaternion.CreateFromAxisAngle(ParticlesMoveWithObject ? Vector3.UnitY : Vector3.Normalize(Object.Up),
                OrbitSpeed * seconds * MathF.PI / 180);
        var orbitCenter = ParticlesMoveWithObject ? Vector3.Zero : Object.Position;
        var mustExtendTrails = AdvanceTrailTimer(seconds);
        // Runs backwards because Remove fills the gap with the last particle, which has then
        // already been updated in this step.
        for (var i = particleCount - 1; i >= 0; i--)
        {
            ref var particle = ref particles[i];
            particle.RemainingTime -= seconds;
            if (particle.RemainingTime <= 0)
            {
                Remove(i);
                continue;
            }
            if (mustExtendTrails)
            {
                var trail = trailPoints.AsSpan(i * PointsPerTrail, PointsPerTrail);
                // Shifts the points by one place and drops the oldest. CopyTo handles the overlap
                // correctly.
                trail[..^1].CopyTo(trail[1..]);
                trail[0] = particle.Position;
            }
            particle.Velocity = (particle.Velocity + velocityChange) * dragFactor;
            // Sway moves the position but is not stored in the velocity, so it neither adds up nor
            // is slowed by drag.
            particle.Position += (particle.Velocity + GetSwayVelocity(particle, swaySpeed)) * seconds;
            particle.Angle += particle.Spin * seconds;
            if (OrbitSpeed == 0)
                continue;
            particle.Position = orbitCenter + Vector3.Transform(particle.Position - orbitCenter, orbitRotation);
            // The velocity must turn with the position, or the particle would leave its orbit in a
            // stale direction.
            particle.Velocity = Vector3.Transform(particle.Velocity, orbitRotation);
        }
    }

    /// <summary>Returns true when it is time to add a point to each trail.</summary>
    bool AdvanceTrailTimer(float seconds)
    {
        secondsSinceTrailPoint += seconds;
        if (TrailSeconds <= 0 || secondsSinceTrailPoint < TrailSeconds / PointsPerTrail)
            return false;
        // Starts again from zero, so a long frame adds one point and not several at the same
        // position.
        secondsSinceTrailPoint = 0;
        return true;
    }

    static Vector3 GetSwayVelocity(in Particle particle, float speed)
    {
        if (speed == 0)
            return default;
        // The random value gives each particle its own phase, and its age moves the phase on. The
        // axes use different frequencies so that the path doesn't look like a simple swing.
        var phase = particle.RandomValue * 100 + (particle.Lifetime - particle.RemainingTime) * 1.7f;
        return new Vector3(MathF.Sin(phase), MathF.Sin(phase * 1.31f + 2), MathF.Sin(phase * 0.83f + 4)) * speed;
    }

    void EmitOverTime(float seconds)
    {
        // The loop time starts at minus the delay, so it stays negative until the delay is over.
        var previousSeconds = secondsSinceLoopStart;
        secondsSinceLoopStart += seconds;
        var distance = Vector3.Distance(lastPosition, Object.Position);
        var isDelayOver = secondsSinceLoopStart > 0;
        // Min counts only the time after the delay: a step of 0.1 seconds that ends at 0.06 emits
        // for 0.06 seconds.
        if (isDelayOver)
            pendingParticleCount +=
                ParticlesPerSecond * MathF.Min(seconds, secondsSinceLoopStart) + ParticlesPerUnitMoved * distance;
        EmitBursts(previousSeconds, secondsSinceLoopStart);
        var number = (int)pendingParticleCount;
        // Keeps the fraction for later steps. At 30 particles per second and 60 frames per second,
        // one particle appears every second frame.
        pendingParticleCount -= number;
        Emit(number, lastPosition);
        if (secondsSinceLoopStart < Duration)
            return;
        // Carries the excess time into the next loop. Bursts within it must be emitted now,
        // because the next step starts its search after them.
        secondsSinceLoopStart -= Duration;
        IsPlaying = Loops;
        if (Loops)
            EmitBursts(0, secondsSinceLoopStart);
    }

    void EmitBursts(float from, float to)
    {
        // The start is included and the end is not, so a burst on the border between two steps is
        // emitted once.
        foreach (var burst in Bursts)
            if (burst.Time >= from && burst.Time < to)
                Emit((int)MathF.Round(burst.Count.Pick(Random)));
    }

    /// <summary>
    /// Creates up to the given number of particles, spread along the object's path since the given
    /// position. Particles beyond MaxParticles are dropped, not postponed.
    /// </summary>
    void Emit(int number, Vector3 previousObjectPosition)
    {
        number = Math.Min(number, MaxParticles - particleCount);
        if (number <= 0)
            return;
        // Lets the end action run after particles that were emitted by hand, even if Play was not
        // called.
        isEndActionPending = true;
        EnsureCapacity(particleCount + number);
        var objectToParticleSpace = ParticlesMoveWithObject ? Matrix4x4.Identity : Object.WorldMatrix;
        var (scale, offsetToPreviousPosition) =
            ParticlesMoveWithObject ? (1, Vector3.Zero) : (ObjectScale, previousObjectPosition - Object.Position);
        for (var i = 0; i < number; i++)
        {
            var (position, direction) = EmissionShape(Random);
            var lifetime = Lifetime.Pick(Random);
            // With 4 particles in world space, they start 0, 25, 50 and 75% of the way back to the
            // previous position. This avoids clumps behind a fast object.
            var particle = new Particle
            {
                Position = Vector3.Transform(position, objectToParticleSpace)
                    + offsetToPreviousPosition * (i / (float)number),
                Velocity = Vector3.TransformNormal(direction, objectToParticleSpace) * Speed.Pick(Random),
                Lifetime = lifetime,
                RemainingTime = lifetime,
                Size = Size.Pick(Random) * scale,
                Angle = Angle.Pick(Random),
                Spin = Spin.Pick(Random),
                Color = Colors[Random.Next(Colors.Length)],
                RandomValue = Random.NextSingle(),
            };
            // The block may still hold points of a removed particle, so all points start at the
            // new position and the trail grows from there.
            if (TrailSeconds > 0)
                trailPoints.AsSpan(particleCount * PointsPerTrail, PointsPerTrail).Fill(particle.Position);
            // Adds the picture to the atlas, which must happen before the frame is drawn.
            GetPicture(particle).GetOrPaintRegion(pixelsPerUnit: 1);
            particles[particleCount++] = particle;
        }
    }

    void EnsureCapacity(int neededCount)
    {
        // At least doubles the array, so that steady emission rarely copies it.
        if (neededCount > particles.Length)
            Array.Resize(ref particles, Math.Max(neededCount, particles.Length * 2));
        // Follows the particle array's length, not the count, so every particle slot has its trail
        // block.
        if (TrailSeconds > 0 && trailPoints.Length < particles.Length * PointsPerTrail)
            Array.Resize(ref trailPoints, particles.Length * PointsPerTrail);
    }

    /// <summary>
    /// Moves the last particle and its trail into the gap, which avoids shifting the rest but
    /// changes the order. For the last particle itself, the copies change nothing.
    /// </summary>
    void Remove(int index)
    {
        particleCount--;
        particles[index] = particles[particleCount];
        if (TrailSeconds > 0)
            trailPoints.AsSpan(particleCount * PointsPerTrail, PointsPerTrail)
                .CopyTo(trailPoints.AsSpan(index * PointsPerTrail));
    }
}
