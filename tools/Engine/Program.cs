/*
 * Runs one of four commands from the command line and prints the usage for anything else. Training
 * runs in a task of its own while the main thread wakes each second to report and to save. The
 * clock ends it: Rate falls to 0 when the minutes are over, the trainer's threads stop at that,
 * and a last save follows. Both train and finish end in Write, which saves the averaged net and
 * surveys it.
 */
using System.Diagnostics;
using System.Globalization;
using Mochuan.Engine;
using static TorchSharp.torch;

const string Usage = """
    train DATA FOLDER MINUTES [THREADS] [RATE]   trains on the judged games in DATA and keeps Net.weights and a checkpoint in FOLDER;
                                                 it goes on from the checkpoint there, or else from Net.weights, or else from nothing
    finish DATA FOLDER                           writes Net.weights anew from the checkpoint
    survey DATA WEIGHTS                          compares a net with the judge, on games that it was not trained on
    example FOLDER                               writes the small net that the tests use, and its answers
    """;

const string Weights = "Net.weights", Checkpoint = "checkpoint";
const int Blocks = 6, Channels = 64, MinutesBetweenFiles = 5;

// Each training thread computes its own positions, so the library must not split a single sum over
// further threads.
set_num_threads(1);
switch (args)
{
    case ["train", var data, var folder, var minutes, ..]:
        Train(JudgedGames.ReadAll(data), folder, Number(minutes), args.Length > 4 ? int.Parse(args[4]) : 4, args.Length > 5 ? Number(args[5]) : 1);
        break;
    case ["finish", var data, var folder]:
        var files = JudgedGames.ReadAll(data);
        // No threads are needed, as nothing is trained here. Load replaces the random numbers, and
        // the checkpoint holds no shapes, so Blocks and Channels must be those it was saved with.
        var trainer = new Trainer(files, new Model(Blocks, Channels), threads: 0);
        trainer.Load(Path.Combine(folder, Checkpoint));
        Write(trainer, files, folder);
        break;
    case ["survey", var data, var weights]:
        Console.WriteLine(Survey.Of(Model.Load(weights), JudgedGames.ReadAll(data)));
        break;
    case ["example", var folder]:
        Example.Write(folder);
        break;
    default:
        Console.WriteLine(Usage);
        break;
}

static double Number(string text) => double.Parse(text, CultureInfo.InvariantCulture);

static void Train(JudgedGames[][] files, string folder, double minutes, int threads, double highest)
{
    var (weights, checkpoint) = (Path.Combine(folder, Weights), Path.Combine(folder, Checkpoint));
    // The weights give the shape and a start; a checkpoint, if there is one, then overwrites all
    // the numbers.
    var trainer = new Trainer(files, File.Exists(weights) ? Model.Load(weights) : new Model(Blocks, Channels), threads);
    if (File.Exists(checkpoint))
        trainer.Load(checkpoint);
    var watch = Stopwatch.StartNew();
    var training = Task.Run(() => trainer.Run(Rate));
    var (reported, written) = (0.0, 0.0);
    // Wait is true once the training has ended, and throws if it failed, in which case the last
    // save is not reached.
    while (!training.Wait(1000))
    {
        var now = watch.Elapsed.TotalMinutes;
        if (now - reported >= 0.25)
        {
            reported = now;
            var (work, losses) = (Environment.CpuUsage.TotalTime.TotalMinutes, trainer.Losses.Select(loss => loss.ToString("F3")));
            Console.WriteLine($"{now,5:F1} min, rate {Rate():F3}, {trainer.Positions:N0} positions, {work:F1} min of work, losses {string.Join(" ", losses)}");
        }
        if (now - written >= MinutesBetweenFiles)
        {
            written = now;
            Save();
        }
    }
    Save();

    // Falls to nearly nothing at the end of the time, however busy the machine is.
    double Rate()
    {
        var part = watch.Elapsed.TotalMinutes / minutes;
        // Rises over the first 20 seconds, stays at the highest until 30% of the time is gone,
        // then falls in a line: at 65% the last factor is 0.35 / 0.7 + 0.005 = 0.505. Exactly 0 is
        // kept for the end, because it stops the threads.
        return part >= 1 ? 0 : highest * Math.Min(1, watch.Elapsed.TotalSeconds / 20 + 0.01) * Math.Min(1, (1 - part) / 0.7 + 0.005);
    }

    void Save()
    {
        trainer.Save(checkpoint);
        Write(trainer, files, folder);
    }
}

static void Write(Trainer trainer, JudgedGames[][] files, string folder)
{
    var finished = trainer.Finished();
    finished.Save(Path.Combine(folder, Weights));
    Console.WriteLine(Survey.Of(finished, files));
}
