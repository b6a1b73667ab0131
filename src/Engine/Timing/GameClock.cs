namespace Korvu.Engine.Timing;

/// <summary>The clock of a <see cref="World"/>. It advances once per frame. All times are in seconds.</summary>
public sealed class GameClock
{
    /// <summary>The speed of game time relative to real time.</summary>
    public float Scale { get; set; } = 1;

    public int FrameNumber { get; private set; }

    /// <summary>Game time since the world was created.</summary>
    public double Now { get; private set; }

    public double UnscaledNow { get; private set; }

    public float Delta { get; private set; }

    public float UnscaledDelta { get; private set; }

    internal void Advance(float realSeconds)
    {
        FrameNumber++;
        UnscaledDelta = realSeconds;
        Delta = realSeconds * Scale;
        UnscaledNow += realSeconds;
        Now += Delta;
    }
}
