namespace Korvu.Engine.Tweens;

/// <summary>Converts the elapsed fraction of the time, from 0 to 1, to the progress of an animation.</summary>
public delegate float EaseDelegate(float _t);
