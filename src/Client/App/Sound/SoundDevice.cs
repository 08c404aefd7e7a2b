using System.Collections.Concurrent;
using SoundFlow.Abstracts;
using SoundFlow.Abstracts.Devices;
using SoundFlow.Backends.MiniAudio;
using SoundFlow.Enums;
using SoundFlow.Structs;

namespace Mochuan.Client.App.Sound;

/// <summary>The audio output. It runs only while something plays; without a device everything stays silent.</summary>
sealed class SoundDevice : IDisposable
{
    static readonly AudioFormat DeviceFormat = new()
    {
        Format = SampleFormat.F32,
        Channels = 1,
        Layout = ChannelLayout.Mono,
        SampleRate = SoundBank.Rate,
    };

    readonly MiniAudioEngine engine;
    readonly AudioPlaybackDevice device;
    readonly Voices voices;

    SoundDevice()
    {
        engine = new MiniAudioEngine();
        device = engine.InitializePlaybackDevice(null, DeviceFormat);
        voices = new Voices(engine);
        device.MasterMixer.AddComponent(voices);
    }

    /// <summary>Null on a machine without sound.</summary>
    public static SoundDevice? Open()
    {
        // Otherwise the sound system prints many warnings to the console.
        if (OperatingSystem.IsLinux() && !Directory.Exists("/dev/snd") && Environment.GetEnvironmentVariable("PULSE_SERVER") is null)
            return null;
        try
        {
            return new SoundDevice();
        }
        catch (Exception error) when (error is InvalidOperationException or DllNotFoundException)
        {
            Log.Info($"There is no sound device: {error.Message}");
            return null;
        }
    }

    public void Play(Voice voice)
    {
        voices.Add(voice);
        if (!device.IsRunning)
            device.Start();
    }

    /// <summary>Stops the device after a while of silence; a running device costs power.</summary>
    public void RestIfSilent()
    {
        if (device.IsRunning && voices.AreSilent)
            device.Stop();
    }

    public void Dispose()
    {
        device.Dispose();
        engine.Dispose();
    }

    /// <summary>Mixes the sounds that are playing. Runs on the sound system's own thread.</summary>
    sealed class Voices(AudioEngine engine) : SoundComponent(engine, DeviceFormat)
    {
        readonly ConcurrentQueue<Voice> added = new();
        readonly List<Voice> sounding = [];

        public override string Name { get; set; } = nameof(Voices);

        public bool AreSilent { get; private set; } = true;

        public void Add(Voice voice)
        {
            AreSilent = false;
            added.Enqueue(voice);
        }

        protected override void GenerateAudio(Span<float> buffer, int channels)
        {
            while (added.TryDequeue(out var voice))
                sounding.Add(voice);
            foreach (var voice in sounding)
                voice.AddTo(buffer);
            sounding.RemoveAll(voice => voice.IsOver);
            AreSilent = sounding.Count == 0 && added.IsEmpty;
        }
    }
}
