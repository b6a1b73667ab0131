namespace Korvu.Realtime;

/// <summary>Who gets an event. All includes the sender.</summary>
public enum ReceiverGroup : byte { Others, All, MasterClient }
