namespace Korvu.Environment;

public enum CameraType { Perspective = 0, Orthographic = 1 }
