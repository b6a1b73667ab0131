namespace Korvu.Engine.Effects;

// Creates, moves and removes particles.
public sealed partial class ParticleSystem
{
    public void Advance(float seconds)
    {
        UpdateParticles(seconds);
        if (IsPlaying)
            EmitOverTime(seconds);
        lastPosition = Object.Position;
    }

    void UpdateParticles(float seconds)
    {
        var dragFactor = MathF.Exp(-Drag * seconds);
        var scale = MovesWithObject ? 1 : Scale;
        var (velocityChange, driftSpeed) = (Gravity * seconds * scale, DriftSpeed * scale);
        var rotation = OrbitSpeed == 0 ? Quaternion.Identity
            : Quaternion.CreateFromAxisAngle(MovesWithObject ? Vector3.UnitY : Vector3.Normalize(Object.Up),
                OrbitSpeed * seconds * MathF.PI / 180);
        var center = MovesWithObject ? Vector3.Zero : Object.Position;
        var extendsTrails = AdvanceTrailTimer(seconds);
        for (var i = count - 1; i >= 0; i--)
        {
            ref var particle = ref particles[i];
            particle.RemainingTime -= seconds;
            if (particle.RemainingTime <= 0)
            {
                Remove(i);
                continue;
            }
            if (extendsTrails)
            {
                var trail = trails.AsSpan(i * PointsPerTrail, PointsPerTrail);
                trail[..^1].CopyTo(trail[1..]);
                trail[0] = particle.Position;
            }
            particle.Velocity = (particle.Velocity + velocityChange) * dragFactor;
            particle.Position += (particle.Velocity + GetDriftVelocity(particle, driftSpeed)) * seconds;
            particle.Angle += particle.Spin * seconds;
            if (OrbitSpeed == 0)
                continue;
            particle.Position = center + Vector3.Transform(particle.Position - center, rotation);
            particle.Velocity = Vector3.Transform(particle.Velocity, rotation);
        }
    }

    /// <summary>Returns whether all trails get a new point now.</summary>
    bool AdvanceTrailTimer(float seconds)
    {
        secondsSinceTrailPoint += seconds;
        if (TrailSeconds <= 0 || secondsSinceTrailPoint < TrailSeconds / PointsPerTrail)
            return false;
        secondsSinceTrailPoint = 0;
        return true;
    }

    /// <summary>A velocity that oscillates slowly, with a different period on each axis.</summary>
    static Vector3 GetDriftVelocity(in Particle particle, float speed)
    {
        if (speed == 0)
            return default;
        var phase = particle.RandomValue * 100 + (particle.Lifetime - particle.RemainingTime) * 1.7f;
        return new Vector3(MathF.Sin(phase), MathF.Sin(phase * 1.31f + 2), MathF.Sin(phase * 0.83f + 4)) * speed;
    }

    void EmitOverTime(float seconds)
    {
        var previousTime = time;
        time += seconds;
        var distance = Vector3.Distance(lastPosition, Object.Position);
        // The time is negative during the delay.
        if (time > 0)
            pendingParticles += ParticlesPerSecond * MathF.Min(seconds, time) + ParticlesPerUnit * distance;
        EmitBursts(previousTime, time);
        var number = (int)pendingParticles;
        pendingParticles -= number;
        Emit(number, lastPosition);
        if (time < Duration)
            return;
        time -= Duration;
        IsPlaying = Loops;
        if (Loops)
            EmitBursts(0, time);
    }

    void EmitBursts(float from, float to)
    {
        foreach (var burst in Bursts)
            if (burst.Time >= from && burst.Time < to)
                Emit((int)MathF.Round(burst.Count.Pick(Random)));
    }

    /// <summary>If the object has moved since the last frame, new particles are spread along its path.</summary>
    void Emit(int number, Vector3 pathStart)
    {
        number = Math.Min(number, MaxParticles - count);
        if (number <= 0)
            return;
        hasBegun = true;
        EnsureCapacity(count + number);
        var pose = MovesWithObject ? Matrix4x4.Identity : Object.WorldMatrix;
        var (scale, pathOffset) = MovesWithObject ? (1, Vector3.Zero) : (Scale, pathStart - Object.Position);
        for (var i = 0; i < number; i++)
        {
            var (position, direction) = Shape(Random);
            var lifetime = Lifetime.Pick(Random);
            var particle = new Particle
            {
                Position = Vector3.Transform(position, pose) + pathOffset * (i / (float)number),
                Velocity = Vector3.TransformNormal(direction, pose) * Speed.Pick(Random),
                Lifetime = lifetime,
                RemainingTime = lifetime,
                Size = Size.Pick(Random) * scale,
                Angle = Angle.Pick(Random),
                Spin = Spin.Pick(Random),
                Color = Colors[Random.Next(Colors.Length)],
                RandomValue = Random.NextSingle(),
            };
            if (TrailSeconds > 0)
                trails.AsSpan(count * PointsPerTrail, PointsPerTrail).Fill(particle.Position);
            // GetRegion adds the picture to the atlas. This must happen before the frame is drawn.
            GetPicture(particle).GetRegion(pixelsPerUnit: 1);
            particles[count++] = particle;
        }
    }

    void EnsureCapacity(int needed)
    {
        if (needed > particles.Length)
            Array.Resize(ref particles, Math.Max(needed, particles.Length * 2));
        if (TrailSeconds > 0 && trails.Length < particles.Length * PointsPerTrail)
            Array.Resize(ref trails, particles.Length * PointsPerTrail);
    }

    void Remove(int index)
    {
        count--;
        particles[index] = particles[count];
        if (TrailSeconds > 0)
            trails.AsSpan(count * PointsPerTrail, PointsPerTrail).CopyTo(trails.AsSpan(index * PointsPerTrail));
    }
}
