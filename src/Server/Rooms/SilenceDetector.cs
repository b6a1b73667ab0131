/*
 * RecordActivity stamps the time of a connection's latest message, while a background loop
 * compares these stamps with the clock each second. When a device falls silent or returns, the
 * loop stores this through RoomStore and sends the update to the room. Both sides share one
 * concurrent dictionary.
 */
using System.Collections.Concurrent;

namespace Korvu.Server.Rooms;

/// <summary>Marks players in rooms as silent while their devices send no messages.</summary>
public sealed class SilenceDetector(RoomStore rooms, RoomConnections connections, ILogger<SilenceDetector> log)
    : BackgroundService
{
    static readonly TimeSpan CheckInterval = TimeSpan.FromSeconds(1), SilenceLimit = TimeSpan.FromSeconds(4);

    readonly ConcurrentDictionary<string, Device> devices = [];

    public void RecordActivity(string connectionId) =>
        devices.GetOrAdd(connectionId, static _ => new Device()).LastActivityTime = Environment.TickCount64;

    /// <summary>
    /// Without this call, the loop would go on checking the connection.
    /// </summary>
    public void Remove(string connectionId) => devices.TryRemove(connectionId, out _);

    protected override async Task ExecuteAsync(CancellationToken stoppingToken)
    {
        using var timer = new PeriodicTimer(CheckInterval);
        // The interval is measured from the end of the previous check, so a slow check does not
        // itself make the next tick late. A gap of 2 seconds or more counts as late.
        for (var lastTick = Environment.TickCount64; await timer.WaitForNextTickAsync(stoppingToken);
            lastTick = Environment.TickCount64)
        {
            // A late tick checks no devices, because the server may not have handled all of their messages yet.
            if (Environment.TickCount64 - lastTick < 2 * CheckInterval.TotalMilliseconds)
                await CheckDevicesAsync();
        }
    }

    async Task CheckDevicesAsync()
    {
        foreach (var (connectionId, device) in devices)
        {
            var isSilent = Environment.TickCount64 - device.LastActivityTime > SilenceLimit.TotalMilliseconds;
            if (device.IsSilent == isSilent)
                continue;
            try
            {
                // The flag changes only after the update was sent, so a failure is tried again at
                // the next check.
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
        public long LastActivityTime { get; set; }

        public bool IsSilent { get; set; }
    }
}
