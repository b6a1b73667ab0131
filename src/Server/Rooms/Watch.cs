using System.Collections.Concurrent;

namespace Korvu.Server.Rooms;

/// <summary>
/// Notices when nothing is heard of a player's device, which asks the server all the time, and tells his room, so that
/// nobody waits for him without knowing why. His seat is his for much longer.
/// </summary>
public sealed class Watch(RoomStore rooms, Reception reception, ILogger<Watch> log) : BackgroundService
{
    static readonly TimeSpan Round = TimeSpan.FromSeconds(1), Patience = TimeSpan.FromSeconds(4);

    readonly ConcurrentDictionary<string, Device> devices = [];

    /// <summary>A device has asked something.</summary>
    public void Hear(string connection) =>
        devices.GetOrAdd(connection, static _ => new Device()).LastHeard = Environment.TickCount64;

    public void Forget(string connection) => devices.TryRemove(connection, out _);

    protected override async Task ExecuteAsync(CancellationToken stoppingToken)
    {
        using var timer = new PeriodicTimer(Round);
        for (var last = Environment.TickCount64; await timer.WaitForNextTickAsync(stoppingToken);
            last = Environment.TickCount64)
        {
            // Whoever was held up himself has heard nobody.
            if (Environment.TickCount64 - last < 2 * Round.TotalMilliseconds)
                await LookAsync();
        }
    }

    async Task LookAsync()
    {
        foreach (var (connection, device) in devices)
        {
            var isSilent = Environment.TickCount64 - device.LastHeard > Patience.TotalMilliseconds;
            if (device.IsSilent == isSilent)
                continue;
            try
            {
                await reception.TellAsync(await rooms.NoteSilenceAsync(connection, isSilent));
                device.IsSilent = isSilent;
            }
            catch (Exception error)
            {
                log.LogWarning(error, "A room was not told that a player is silent, or back.");
                return;
            }
        }
    }

    sealed class Device
    {
        public long LastHeard { get; set; }
        public bool IsSilent { get; set; }
    }
}
