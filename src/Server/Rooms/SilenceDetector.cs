using System.Collections.Concurrent;

namespace Korvu.Server.Rooms;

/// <summary>
/// Notices when a player's device has stopped sending its regular messages, and marks him as silent in his room. The
/// opponent's game can then show why nothing happens. A silent player keeps his seat.
/// </summary>
public sealed class SilenceDetector(RoomStore rooms, RoomConnections connections, ILogger<SilenceDetector> log)
    : BackgroundService
{
    static readonly TimeSpan CheckInterval = TimeSpan.FromSeconds(1), SilenceLimit = TimeSpan.FromSeconds(4);

    readonly ConcurrentDictionary<string, Device> devices = [];

    /// <summary>Called when a device has sent its regular message.</summary>
    public void RecordActivity(string connectionId) =>
        devices.GetOrAdd(connectionId, static _ => new Device()).LastActivity = Environment.TickCount64;

    public void Remove(string connectionId) => devices.TryRemove(connectionId, out _);

    protected override async Task ExecuteAsync(CancellationToken stoppingToken)
    {
        using var timer = new PeriodicTimer(CheckInterval);
        for (var lastCheck = Environment.TickCount64; await timer.WaitForNextTickAsync(stoppingToken);
            lastCheck = Environment.TickCount64)
        {
            // If this check is late, it is skipped. The server was busy, and messages may still wait to be handled.
            if (Environment.TickCount64 - lastCheck < 2 * CheckInterval.TotalMilliseconds)
                await CheckDevicesAsync();
        }
    }

    async Task CheckDevicesAsync()
    {
        foreach (var (connectionId, device) in devices)
        {
            var isSilent = Environment.TickCount64 - device.LastActivity > SilenceLimit.TotalMilliseconds;
            if (device.IsSilent == isSilent)
                continue;
            try
            {
                await connections.SendUpdateAsync(await rooms.SetSilentAsync(connectionId, isSilent));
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
        /// <summary>In milliseconds since the start of the system.</summary>
        public long LastActivity { get; set; }

        public bool IsSilent { get; set; }
    }
}
