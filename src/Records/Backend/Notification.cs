using Newtonsoft.Json;

namespace Korvu.Records.Backend;

/// <summary>A message that the server stores until the game of its receiver fetches it.</summary>
public class Notification
{
    /// <summary>The id of the sender.</summary>
    public string playfabId { get; set; } = "";

    public string notificationId { get; set; } = "";
    public DateTimeOffset timestamp { get; set; }
    public NotificationType type { get; set; }

    /// <summary>In JSON. A challenge contains the id of its room.</summary>
    public string content { get; set; } = "";

    public bool persistent { get; set; }

    public Notification() { }

    public Notification(string playfabId, NotificationType type, object content, bool persistent)
    {
        this.playfabId = playfabId;
        notificationId = Guid.NewGuid().ToString();
        this.type = type;
        this.content = JsonConvert.SerializeObject(content);
        this.persistent = persistent;
    }

    public string ToJson() => JsonConvert.SerializeObject(this);
}
